import { useState } from 'react';
import { Image, Pressable, View } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocations } from '~/lists/recommendations';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager, getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { bottomSheetStyles } from '~/ui/kit/sheet/bottomSheetStyles';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { Text } from '~/ui/kit/text/Text';
import { useTimer } from '~/ui/kit/useTimer';
import { BackToItemMenuHeader } from './BackToItemMenuHeader';
import { recordItemEvent } from './menuActions';
import { useCloseIfRemoved } from './useCloseIfRemoved';

const messages = {
  COULD_NOT_FIND: 'nsl_inStoreFeedbackCouldNotFind',
  OUT_OF_STOCK: 'nsl_inStoreFeedbackOutOfStock',
  DO_NOT_CARRY: 'nsl_inStoreFeedbackNotCarried',
} as const;
type InStoreNegativeFeedbackType = keyof typeof messages;
const types = Object.keys(messages) as InStoreNegativeFeedbackType[];

type Props = Partial<SheetContentProps> & {
  item: DisplayItem;
  /** The brand of the store where the customer is. */
  brandId?: string | undefined;
  onRenderItemMenu: (next: { negativeFeedbackSelected: boolean }) => void;
};

/** Long enough for the customer to see the selected option. */
const RETURN_DELAY_MS = 100;

/** Asks why the customer didn't buy an item in the store, then returns to the item menu. */
export function InStoreNegativeFeedbackBottomSheet({ item, brandId, onRenderItemMenu, ...sheet }: Props) {
  const dispatch = useAppDispatch();
  useCloseIfRemoved(item, sheet.close);
  const [selected, setSelected] = useState<InStoreNegativeFeedbackType>();
  const timer = useTimer();
  const { getLocalizedStrings } = getLocalizationManager();
  const goBack = () => onRenderItemMenu({ negativeFeedbackSelected: true });
  const locations = getLocations(item, brandId);
  const location = locations ? ` ${getLocalizedConstants().IN} ${locations}` : '';
  return (
    <GenericBottomSheetList
      {...sheet}
      titleElement={
        <BackToItemMenuHeader
          message={getLocalizedStrings('nsl_inStoreFeedbackDidYouFindItem', { item: item.value })}
          onPress={goBack}
        />
      }
      lists={types.map((type) => (
        <OptionRow
          key={type}
          text={getLocalizedStrings(messages[type], { item: item.value, location })}
          isSelected={type === selected}
          onPress={() => {
            setSelected(type);
            dispatch(recordItemEvent(EVENT.IN_STORE_KEYWORD_FEEDBACK_DETAILS, item, type, type));
            timer.start(goBack, RETURN_DELAY_MS);
          }}
        />
      ))}
    />
  );
}

type OptionRowProps = { text: string; isSelected: boolean; onPress: () => void };

function OptionRow({ text, isSelected, onPress }: OptionRowProps) {
  const { getImageUri, getImageStyle } = getImageManager();
  return (
    <Pressable
      style={[bottomSheetStyles().bottomSheetRow, styles().row, isSelected && styles().selected]}
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
    >
      <View style={styles().checkIcon}>
        {isSelected && (
          <Image source={{ uri: getImageUri('CHECK_ICON_BLUE') }} style={getImageStyle('CHECK_ICON_BLUE')} />
        )}
      </View>
      <Text style={styles().text} numberOfLines={3} ellipsizeMode="middle">
        {text}
      </Text>
    </Pressable>
  );
}

const styles = themed((theme) => ({
  row: { paddingVertical: 8, paddingEnd: 17 },
  selected: { backgroundColor: theme.optionHighlightedBackgroundColor },
  checkIcon: { width: 44, alignItems: 'center' },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 20 },
}));
