import { Image, Pressable, type PressableProps } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { getItemImageUrl, ITEM_NAME_AND_NOTE_MAX_LEN } from '~/lists/items';
import { themed } from '~/resources/themed';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { TESTID } from '~/ui/kit/testIds';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import { Checkbox } from './Checkbox';
import { EditableTitle } from './EditableTitle';
import { editKey } from './editing';
import { RowDetailLine } from './RowDetailLine';
import { renameItem, tapToEdit } from './rowActions';
import type { RowConfig } from './rowConfig';

type Props = {
  item: DisplayItem;
  config: RowConfig;
  openMenu: () => void;
  isLeaving: boolean;
  onCheckboxPress: () => void;
  onLongPress?: PressableProps['onLongPress'];
};

/** The content of a row: checkbox, name with a line of details, and sometimes an image. */
export function RowItem({ item, config, openMenu, isLeaving, onCheckboxPress, onLongPress }: Props) {
  const dispatch = useAppDispatch();
  const { isListItemCardDesignEnabled: isCard, isKeywordExpansionEnabled, isCsinListItemEnabled } = config;
  const { value, completed, note } = item;
  const shouldOpenMenu = isCard || (isKeywordExpansionEnabled && !completed);
  const onTap = shouldOpenMenu ? openMenu : () => dispatch(tapToEdit(item, 'title'));
  const imageUrl = isCsinListItemEnabled ? getItemImageUrl(item) : undefined;
  const titleStyle = isCard ? styles().cardTitle : completed ? styles().completedTitle : styles().title;

  return (
    <>
      <Checkbox
        item={item}
        isTooltipable={config.isTooltipEnabled && !completed}
        isListItemCardDesignEnabled={isCard}
        isLeaving={isLeaving}
        onPress={onCheckboxPress}
      />
      <Pressable
        style={isCard ? styles().cardColumn : styles().column}
        {...(isCard ? ({ role: 'button', accessibilityLabel: buttonLabel(value) } as const) : notForScreenReaders)}
        {...useIntendedPress(onTap, { isLeaving })}
        onLongPress={onLongPress}
      >
        <EditableTitle
          editKey={editKey(item, 'title')}
          text={value}
          label={value}
          style={titleStyle}
          maxLength={ITEM_NAME_AND_NOTE_MAX_LEN}
          save={(name) => dispatch(renameItem(item, name))}
          testID={value + TESTID.ROW_TITLE}
        />
        {note && <ComponentInjector inject={{ name: 'NotePreviewOnRowItem', passThroughProps: { note } }} />}
        <RowDetailLine item={item} config={config} openMenu={shouldOpenMenu ? openMenu : undefined} />
      </Pressable>
      {imageUrl && <Image source={{ uri: imageUrl }} style={styles().image} testID={TESTID.ROW_ITEM_PRODUCT_IMAGE} />}
    </>
  );
}

/** Screen readers read name and details one by one, and edit through the menu. */
const notForScreenReaders = { accessible: false, tabIndex: -1 } as const;

const styles = themed((theme) => {
  const title = { fontSize: 15, lineHeight: 20, letterSpacing: 0.21 };
  const column = { flex: 1, justifyContent: 'center', paddingVertical: 11, gap: 2 } as const;
  return {
    column: { ...column, minHeight: 64 },
    cardColumn: { ...column, minHeight: 36, paddingEnd: 12 },
    title: { ...title, color: theme.primaryItemColor, fontFamily: theme.fontFamilyBold },
    completedTitle: {
      ...title,
      color: theme.primaryStrikethroughColor,
      fontFamily: theme.fontFamilyRegular,
      textDecorationLine: 'line-through',
      textDecorationStyle: 'solid',
    },
    cardTitle: { ...title, color: theme.subscriptionTextColor, fontFamily: theme.fontFamilyRegular },
    image: { width: 60, height: 60, resizeMode: 'contain' },
  };
});
