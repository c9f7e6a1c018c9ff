import { createContext, memo, type RefObject, useContext, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type CellRendererProps, FlatList, type FlatListProps, View } from 'react-native';
import { itemKey } from '~/ui/list/rows/editing';
import { type ListAround, ListAroundContext } from '~/ui/list/rows/listAround';
import { swipeableManager } from '~/ui/list/rows/swipeableManager';
import { holdScrolling } from '~/uikit/holdScrolling';
import { TESTID } from '~/uikit/testIds';
import { keptOffset } from './keepPlace';
import { keyExtractor, type ListRow } from './listRows';
import { createRecentMoves } from './recentMoves';
import type { RowHeights } from './rowHeights';

export type LongListProps = Omit<FlatListProps<ListRow>, 'data'>;

type Props = LongListProps & {
  rows: readonly ListRow[];
  heights: RowHeights;
  list: RefObject<FlatList<ListRow> | null>;
};

/** Draws those rows that are near the window. */
export function LongList({ rows, heights, list, onScroll, ...others }: Props) {
  const scrolled = useRef({ rows, offset: 0 });
  const [moves] = useState(() => createRecentMoves(heights));
  useLayoutEffect(() => {
    const { rows: before, offset } = scrolled.current;
    scrolled.current.rows = rows;
    if (before === rows) return;
    moves.note(before, rows, offset);
    const kept = offset > 0 ? keptOffset(before, rows, offset, heights) : offset;
    if (kept !== offset) list.current?.scrollToOffset({ offset: kept, animated: false });
  }, [rows, heights, list, moves]);
  const around = useMemo<ListAround>(
    () => ({
      hold: (isHeld) => holdScrolling(list.current, isHeld),
      hasJustMoved: (item) => moves.hasMoved(itemKey(item), scrolled.current.offset),
      notePush: moves.notePush,
    }),
    [list, moves],
  );
  return (
    <ListAroundContext value={around}>
      <RowHeightsContext value={heights}>
        <FlatList
          ref={list}
          testID={TESTID.SECTION_LIST}
          data={rows}
          keyExtractor={keyExtractor}
          CellRendererComponent={Cell}
          getItemLayout={heights.getItemLayout}
          windowSize={7}
          overScrollMode="never"
          keyboardShouldPersistTaps="always"
          automaticallyAdjustKeyboardInsets
          onScroll={(event) => {
            scrolled.current.offset = event.nativeEvent.contentOffset.y;
            swipeableManager.recenterAndSetSwipeable(event);
            onScroll?.(event);
          }}
          {...others}
        />
      </RowHeightsContext>
    </ListAroundContext>
  );
}

const RowHeightsContext = createContext<RowHeights | undefined>(undefined);

export type CellProps = Pick<CellRendererProps<ListRow>, 'item' | 'children' | 'onFocusCapture'>;

/** Browsers move what has a transform as it is. They paint everything else anew when a row above it goes. */
const paintedOnce = { transform: [{ translateY: 0 }] };

/** A change of one item comes by here with every row on the screen: only what has changed itself draws. */
export const Cell = memo(
  function Cell({ item, onFocusCapture, children }: CellProps) {
    const heights = useContext(RowHeightsContext);
    return (
      <View
        {...{ onFocusCapture }} // missing in the types of View
        style={paintedOnce}
        onLayout={({ nativeEvent }) => heights?.measure(item, nativeEvent.layout.height)}
      >
        {children}
      </View>
    );
  },
  (before, after) => before.item === after.item,
);
