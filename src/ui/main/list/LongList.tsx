import { createContext, memo, type Ref, useContext } from 'react';
import { type CellRendererProps, FlatList, type FlatListProps, View } from 'react-native';
import { swipeableManager } from '~/ui/list/rows/swipeableManager';
import { TESTID } from '~/uikit/testIds';
import { keyExtractor, type ListRow } from './listRows';
import type { RowHeights } from './rowHeights';

export type LongListProps = Omit<FlatListProps<ListRow>, 'data'>;

type Props = LongListProps & { rows: readonly ListRow[]; heights: RowHeights; ref?: Ref<FlatList<ListRow>> };

/** Draws those rows that are near the window. */
export const LongList = ({ rows, heights, onScroll, ...others }: Props) => (
  <RowHeightsContext value={heights}>
    <FlatList
      testID={TESTID.SECTION_LIST}
      data={rows}
      keyExtractor={keyExtractor}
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

const RowHeightsContext = createContext<RowHeights | undefined>(undefined);

export type CellProps = Pick<CellRendererProps<ListRow>, 'item' | 'children' | 'onFocusCapture'>;

/** A change of one item comes by here with every row on the screen: only what has changed itself draws. */
export const Cell = memo(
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
