import { useState } from 'react';
import { Image, Pressable, View } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager, getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/uikit/appStore';
import { GenericBottomSheetList } from '~/uikit/rows/GenericBottomSheetList';
import { bottomSheetStyles } from '~/uikit/sheet/bottomSheetStyles';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { Text } from '~/uikit/Text';
import { useTimer } from '~/uikit/useTimer';
import { BackToItemMenuHeader } from './BackToItemMenuHeader';
import { recordItemEvent } from './menuActions';

const messages = {
  COULD_NOT_FIND: 'nsl_inStoreFeedbackCouldNotFind',
  OUT_OF_STOCK: 'nsl_inStoreFeedbackOutOfStock',
  DO_NOT_CARRY: 'nsl_inStoreFeedbackNotCarried',
} as const;
type InStoreNegativeFeedbackType = keyof typeof messages;
const types = Object.keys(messages) as InStoreNegativeFeedbackType[];

type Props = Partial<SheetContentProps> & {
  item: DisplayItem;
  onRenderItemMenu: (next: { negativeFeedbackSelected: boolean }) => void;
};

/** Long enough to see what one has chosen. */
const returnDelay = 100;

/** Why an item was not bought in the store. */
export function InStoreNegativeFeedbackBottomSheet({ item, onRenderItemMenu, ...sheet }: Props) {
  const dispatch = useAppDispatch();
  const [selected, setSelected] = useState<InStoreNegativeFeedbackType>();
  const timer = useTimer();
  const { getLocalizedStrings } = getLocalizationManager();
  const goBack = () => onRenderItemMenu({ negativeFeedbackSelected: true });
  const location = item.formattedLocation ? ` ${getLocalizedConstants().IN} ${item.formattedLocation}` : '';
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
            timer.start(goBack, returnDelay);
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
      <View style={styles().tick}>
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
  tick: { width: 44, alignItems: 'center' },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 20 },
}));
