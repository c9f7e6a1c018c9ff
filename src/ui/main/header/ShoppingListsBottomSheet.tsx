/*
 * Shows the customer's lists in a bottom sheet and switches to the one that is tapped. The sheet
 * reads all lists and the current list's id from the store, and `listSwitcherRows` turns the lists
 * into ordered rows. Each row builds its visible description and its spoken label from the same
 * values. The exported height is used both by the code that opens the sheet and by the styles
 * here, so the row sizes follow the sheet's size.
 */
import { TouchableHighlight, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { onSwitchList } from '~/actions/lists/switchList';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme } from '~/resources/current';
import { useRelativeTime } from '~/resources/useRelativeTime';
import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { getDisplayedListName } from '~/selectors/listNames';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { Text } from '~/ui/kit/text/Text';
import { windowStyles } from '~/ui/kit/windowStyles';
import { titleEdge } from '../pageInset';
import { type ListSwitcherRow, listSwitcherRows } from './listSwitcherRows';

/** A share of the window's height. */
export const listsSheetHeight = 0.426;

/** The list switcher. */
export function ShoppingListsBottomSheet({ close, ...sheet }: Partial<SheetContentProps>) {
  const styles = getStyles(useWindowDimensions());
  const dispatch = useAppDispatch();
  const allLists = useSelector(allListsSelector);
  const currentListId = useSelector(currentListIdSelector);

  // Neither call is awaited: the sheet starts to close while the switch may still be running.
  // `close` is optional because the header creates this element without props.
  function switchTo(listId: string) {
    void dispatch(onSwitchList(listId));
    void close?.();
  }
  return (
    <GenericBottomSheetList
      {...sheet}
      isScrollEnabled
      titleElement={
        <Text style={styles.sheetTitle} role="heading">
          {getLocalizedConstants().NSL_MY_LISTS.toUpperCase()}
        </Text>
      }
      keyExtractor={({ key }, index) => key ?? String(index)}
      lists={listSwitcherRows(allLists).map((row) => (
        <ListRow
          key={row.listInfo.listId}
          {...row}
          listCount={allLists.size}
          isSelected={row.listInfo.listId === currentListId}
          onPress={() => switchTo(row.listInfo.listId)}
        />
      ))}
    />
  );
}

type RowProps = ListSwitcherRow & { listCount: number; isSelected: boolean; onPress: () => void };

/**
 * Only the rows pass this limit. The header's title calls `getDisplayedListName` without one.
 */
const ownerNameLimit = 35;

function ListRow({ listInfo, position, openItemCount, updatedAt, listCount, isSelected, onPress }: RowProps) {
  const styles = getStyles(useWindowDimensions());
  const texts = getLocalizedConstants();
  const name = getDisplayedListName(listInfo, ownerNameLimit);
  const updated = useRelativeTime(updatedAt);
  // Empty until the items have been read, so that an unread list isn't shown as having 0 items. A
  // count of 1 takes the singular, 0 the plural: "1 item", "0 items".
  const count = openItemCount === undefined ? '' : `${openItemCount} ${openItemCount === 1 ? texts.ITEM : texts.ITEMS}`;
  // An `updatedAt` of 0 means unknown, which leaves just the count. A list with only its header
  // read has neither value, so its description is empty.
  const description = updatedAt ? `${count}, ${texts.LAST_UPDATED} ${updated}` : count;
  // An empty description stays empty here, or the label would contain a stray full stop.
  const spokenDescription = description && `${description}. `;
  // `position` is the place in the service's order, not on the screen. A default list that comes
  // third of four is shown at the top but read as 3 of 4.
  const spokenPosition = `${texts.LIST_GROUP_ACCESSIBILITY_TEXT} ${position} ${texts.NSL_OF} ${listCount}`;

  return (
    <TouchableHighlight
      style={styles.row}
      underlayColor={currentTheme().bottomSheetUnderlayColor}
      accessibilityRole="button"
      accessibilityLabel={`${spokenPosition}. ${name}. ${spokenDescription}${isSelected ? texts.NSL_SELECTED : ''}`}
      onPress={onPress}
    >
      <View style={styles.rowContent}>
        <View style={styles.rowTexts}>
          <Text style={[styles.name, isSelected && styles.selectedName]}>{name}</Text>
          <Text style={styles.description}>{description}</Text>
        </View>
        {isSelected && <ImageIcon image="CHECK_ICON_BLUE" />}
      </View>
    </TouchableHighlight>
  );
}

/**
 * Row sizes are shares of the sheet, converted to shares of the window. For the row's 0.208, that
 * is 0.208 × 0.426, or about 0.089 of the window: some 71 in a window 800 high. The 1 subtracted
 * there makes room for the bottom border.
 */
const getStyles = windowStyles((theme, { ofWidth, ofHeight }) => {
  const ofSheet = (share: number) => ofHeight(share * listsSheetHeight);
  return {
    sheetTitle: {
      paddingHorizontal: ofWidth(titleEdge),
      paddingVertical: ofSheet(0.143 * 0.083),
      backgroundColor: theme.sectionHeaderBackgroundColor,
      color: theme.secondaryTextColor,
      fontFamily: theme.fontFamilyRegular,
      fontSize: 13,
      lineHeight: 16,
    },
    row: { borderBottomWidth: 1, borderBottomColor: theme.secondaryBorderColor },
    rowContent: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: ofSheet(0.208) - 1,
      paddingStart: ofWidth(titleEdge),
      paddingEnd: ofWidth(0.0427),
      paddingVertical: 11,
    },
    rowTexts: { flexShrink: 1, maxWidth: ofWidth(0.808) },
    name: {
      marginBottom: ofSheet(0.01),
      color: theme.pitchBlackColor,
      fontFamily: theme.fontFamilyRegular,
      fontSize: 15,
      lineHeight: 18,
    },
    selectedName: { fontFamily: theme.fontFamilyBold },
    description: { color: theme.secondaryTextColor, fontSize: 10, lineHeight: 14 },
  };
});
