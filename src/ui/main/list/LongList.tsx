import { createContext, memo, type RefObject, useContext, useLayoutEffect, useMemo, useRef } from 'react';
import { type CellRendererProps, FlatList, type FlatListProps, View } from 'react-native';
import { useSelector } from 'react-redux';
import { isOnlineSelector } from '~/sdk/state/network';
import { itemEditing } from '~/ui/items/rows/editing';
import { ListControlsContext } from '~/ui/items/rows/listControls';
import { swipeableManager } from '~/ui/items/rows/swipeableManager';
import { setNativeScrollLock } from '~/ui/kit/crossPlatform/setNativeScrollLock';
import { PositionRecorder } from '~/ui/kit/intendedTaps';
import { TESTID } from '~/ui/kit/testIds';
import { keyExtractor, type ListRow } from './listRows';
import type { RowHeights } from './rowHeights';
import { getOffsetThatKeeps, getStableScrollOffset } from './stableScrollOffset';

export type LongListProps = Omit<FlatListProps<ListRow>, 'data'>;

type Props = LongListProps & {
  rows: readonly ListRow[];
  heights: RowHeights;
  list: RefObject<FlatList<ListRow> | null>;
};

/**
 * `FlatList` renders this many rows from the top, wherever it is scrolled to. Otherwise, new rows could push the edited
 * one out of the rendered part: its field would unmount, lose the focus and close the keyboard.
 */
const ROWS_KEPT_WHILE_EDITING = 100;

/** A list that renders only the rows near the window. */
export function LongList({ rows, heights, list, onScroll, ...others }: Props) {
  const scrollState = useRef({ rows, offset: 0 });
  const editedRow = rows.find(({ item }) => item && itemEditing.isEditing(item));
  const editedKey = editedRow && keyExtractor(editedRow);
  useLayoutEffect(() => {
    const { rows: before, offset } = scrollState.current;
    scrollState.current.rows = rows;
    if (before === rows) return;
    const newOffset =
      (editedKey === undefined ? undefined : getOffsetThatKeeps(editedKey, before, rows, offset, heights)) ??
      (offset > 0 ? getStableScrollOffset(before, rows, offset, heights) : offset);
    if (newOffset !== offset) list.current?.scrollToOffset({ offset: newOffset, animated: false });
  }, [rows, heights, list, editedKey]);
  // Most responses change `rows`, but not their order. Offline, the "Poor connection" bar moves the rows down.
  const order = useMemo(() => rows.map(keyExtractor).join(), [rows]);
  const causesOfMoves = [order, useSelector(isOnlineSelector)];
  const listControls = useMemo(
    () => ({ setScrollLocked: (isScrollLocked: boolean) => setNativeScrollLock(list.current, isScrollLocked) }),
    [list],
  );
  return (
    <ListControlsContext value={listControls}>
      <PositionRecorder causes={causesOfMoves} />
      <RowHeightsContext value={heights}>
        <FlatList
          ref={list}
          testID={TESTID.SECTION_LIST}
          data={rows}
          keyExtractor={keyExtractor}
          CellRendererComponent={Cell}
          getItemLayout={heights.getItemLayout}
          initialNumToRender={editedRow ? ROWS_KEPT_WHILE_EDITING : undefined}
          windowSize={7}
          overScrollMode="never"
          keyboardShouldPersistTaps="always"
          automaticallyAdjustKeyboardInsets
          onScroll={(event) => {
            scrollState.current.offset = event.nativeEvent.contentOffset.y;
            swipeableManager.recenterAndSetSwipeable(event);
            onScroll?.(event);
          }}
          {...others}
        />
      </RowHeightsContext>
    </ListControlsContext>
  );
}

const RowHeightsContext = createContext<RowHeights | undefined>(undefined);

export type CellProps = Pick<CellRendererProps<ListRow>, 'item' | 'children' | 'onFocusCapture'>;

/** Gives each cell its own layer: without one, browsers repaint all cells below a removed row. */
const ownLayerStyle = { transform: [{ translateY: 0 }] };

/** Memoized, because a change of one item re-renders every visible cell. */
export const Cell = memo(
  function Cell({ item, onFocusCapture, children }: CellProps) {
    const heights = useContext(RowHeightsContext);
    return (
      <View
        {...{ onFocusCapture }} // missing in the types of View
        style={ownLayerStyle}
        onLayout={({ nativeEvent }) => heights?.measure(item, nativeEvent.layout.height)}
      >
        {children}
      </View>
    );
  },
  (before, after) => before.item === after.item,
);
