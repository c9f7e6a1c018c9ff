import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { showErrorMessage } from '~/resources/notices';
import { ToastContext } from '~/ui/kit/banners/Toast';
import { SecondaryCUIButton } from '~/ui/kit/buttons/kitButtons';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import { RowPreference } from '~/ui/kit/rows/preferenceRows';
import { ToggleViewButton } from '~/ui/kit/rows/ToggleViewButton';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { bottomSheetStyles } from '~/ui/kit/sheet/bottomSheetStyles';
import { SheetScrollView } from '~/ui/kit/sheet/SheetScrollView';
import { type BottomSheetOptions, DismissButtonText, type SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { Text } from '~/ui/kit/text/Text';
import { Example } from './Example';

const { renderBottomSheet, toggleBottomSheet } = bottomSheetManager;

export function Sheets() {
  const openers = {
    'Item menu': () => renderBottomSheet(<ItemMenu />, { initialPosition: 0.5, finalPosition: 0.6 }),
    'List menu': () => renderBottomSheet(<ListMenu />, { initialPosition: 0.2, finalPosition: 0.2 }),
    'Custom title and separators': () =>
      renderBottomSheet(<CustomTitle />, { initialPosition: 0.4, finalPosition: 0.4 }),
    'Long list': () => renderBottomSheet(<LongList />, captioned(DismissButtonText.CANCEL)),
    'Fixed sheet': () =>
      renderBottomSheet(<LongList />, {
        initialPosition: 0.75,
        finalPosition: 0.75,
        disablePanToClose: true,
        dismissButtonText: DismissButtonText.CLOSE,
      }),
    'Custom content': () => renderBottomSheet(<CustomContent />, { initialPosition: 0.4, finalPosition: 0.4 }),
    'Text above the sheet': () =>
      renderBottomSheet(<ItemMenu />, {
        ...captioned(DismissButtonText.DISMISS),
        overlayTextContent: 'Choose a store to see where items are',
        overlayContentTimeout: 5000,
      }),
    'Reopen the last sheet': toggleBottomSheet,
  };
  return (
    <Example name="BottomSheet with GenericBottomSheetList">
      <View style={styles.row}>
        {Object.entries(openers).map(([name, open]) => (
          <SecondaryCUIButton key={name} isActive text={name} accessibilityText={name} onPress={open} />
        ))}
      </View>
    </Example>
  );
}

const captioned = (dismissButtonText: DismissButtonText): BottomSheetOptions => ({
  initialPosition: 0.5,
  dismissButtonText,
});

function ItemMenu(sheet: Partial<SheetContentProps>) {
  const { showToast } = useContext(ToastContext);
  const rows = {
    'Change category': () => renderBottomSheet(<LongList />, { initialPosition: 0.5 }),
    Edit: sheet.close,
    Delete: () => showErrorMessage('There was a problem with your request. Please try again later.'),
    'Not Sam? Let Norra know': () => showToast('Thanks for your feedback!'),
  };
  return (
    <GenericBottomSheetList
      {...sheet}
      title="Whole milk"
      lists={Object.entries(rows).map(([title, onPress]) => (
        <GenericBottomSheetRow key={title} title={title} onPress={onPress} />
      ))}
    />
  );
}

const ListMenu = (sheet: Partial<SheetContentProps>) => (
  <GenericBottomSheetList
    {...sheet}
    title="Norra Shopping List"
    lists={[<ToggleViewButton key="group" isGroupByCategories onToggleView={() => {}} close={sheet.close} />]}
  />
);

const CustomTitle = (sheet: Partial<SheetContentProps>) => (
  <GenericBottomSheetList
    {...sheet}
    titleElement={<RowPreference title="Norra Shopping List" description="12 items" onPress={() => {}} />}
    itemSeparatorComponent={() => <View style={bottomSheetStyles().dataSourceSeparator} />}
    lists={['Share', 'Manage'].map((title) => (
      <GenericBottomSheetRow key={title} title={title} onPress={sheet.close} />
    ))}
  />
);

const LongList = (sheet: Partial<SheetContentProps>) => (
  <GenericBottomSheetList
    {...sheet}
    title="Change category"
    lists={Array.from({ length: 30 }, (_, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the rows never change
      <GenericBottomSheetRow key={index} title={`Category ${index + 1}`} onPress={sheet.close} />
    ))}
  />
);

const CustomContent = ({ enableBottomSheetSwipe }: Partial<SheetContentProps>) => (
  <SheetScrollView enableBottomSheetSwipe={enableBottomSheetSwipe}>
    {['Filter by', 'Group by', 'Sort by'].map((title) => (
      <View key={title} style={styles.content}>
        <Text>{title}</Text>
      </View>
    ))}
  </SheetScrollView>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingHorizontal: 16 },
  content: { height: 200, padding: 16 },
});
