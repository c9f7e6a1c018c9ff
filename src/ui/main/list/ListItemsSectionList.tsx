import { createContext, memo, useContext, useMemo, useState } from 'react';
import { type CellRendererProps, FlatList, type FlatListProps, View } from 'react-native';
import { ListItemsRow } from '~/ui/list/rows/ListItemsRow';
import { swipeableManager } from '~/ui/list/rows/swipeableManager';
import { TESTID } from '~/uikit/testIds';
import { CompletedSectionContext } from './completedSection';
import { getListRows, keyExtractor, type ListRow } from './listRows';
import { createRowHeights, type RowHeights } from './rowHeights';
import { ItemSeparator, SectionHeader } from './sectionListParts';
import { useListData } from './useListData';

type Props = Partial<Omit<FlatListProps<ListRow>, 'data'>>;

/** The current list: bars of sections and rows of items, of which only those near the window are drawn. */
export const ListItemsSectionList = memo(function ListItemsSectionList({ onScroll, ...others }: Props) {
  const sections = useListData();
  const { isCompletedSectionExpanded } = useContext(CompletedSectionContext);
  const rows = useMemo(() => getListRows(sections, isCompletedSectionExpanded), [sections, isCompletedSectionExpanded]);
  const [heights] = useState(createRowHeights);
  return (
    <RowHeightsContext value={heights}>
      <FlatList
        testID={TESTID.SECTION_LIST}
        data={rows}
        keyExtractor={keyExtractor}
        renderItem={renderRow}
        CellRendererComponent={Cell}
        getItemLayout={heights.getItemLayout}
        windowSize={7}
        onScroll={(event) => {
          swipeableManager.recenterAndSetSwipeable(event);
          onScroll?.(event);
        }}
        {...others}
      />
    </RowHeightsContext>
  );
});

export const renderRow = ({ item: row }: { item: ListRow }) =>
  row.item ? (
    <>
      {!row.isFirst && <ItemSeparator />}
      <ListItemsRow item={row.item} />
    </>
  ) : (
    <SectionHeader section={row.section} />
  );

const RowHeightsContext = createContext<RowHeights | undefined>(undefined);

type CellProps = Pick<CellRendererProps<ListRow>, 'item' | 'children' | 'onFocusCapture'>;

/** A change of one item comes by here with every row on the screen: only what has changed itself draws. */
const Cell = memo(
  function Cell({ item, onFocusCapture, children }: CellProps) {
    const heights = useContext(RowHeightsContext);
    return (
      <View {...{ onFocusCapture }} onLayout={({ nativeEvent }) => heights?.measure(item, nativeEvent.layout.height)}>
        {children}
      </View>
    );
  },
  (before, after) => before.item === after.item,
);
