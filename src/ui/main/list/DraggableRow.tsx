/*
 * Draws the list's cells and rows so that they take part in a drag. The controller arrives through
 * a context, because the list creates the cells and passes them only its own props. Each cell
 * subscribes to its own row's state and shift, and moves itself by a transform, while the row
 * inside starts the drag.
 */
import { createContext, useContext, useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { Animated, StyleSheet } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import { ListItemsRow } from '~/ui/items/rows/ListItemsRow';
import { useLatest } from '~/ui/kit/useLatest';
import type { DragController } from './dragController';
import { renderRow } from './ListItemsSectionList';
import { Cell, type CellProps } from './LongList';
import type { ListRow } from './listRows';
import { ItemSeparator } from './sectionListParts';

export const DragControllerContext = createContext<DragController | undefined>(undefined);

function useDragController(): DragController {
  // The context has no default controller, so a missing provider fails here with a clear message.
  const dragController = useContext(DragControllerContext);
  if (!dragController) throw new Error('Render draggable rows inside a DragControllerContext');
  return dragController;
}

const SHIFT_DURATION_MS = 150;

/** A cell that follows the finger, or makes space for the one that does. */
export function DraggableCell({ item: row, ...others }: CellProps) {
  const dragController = useDragController();
  // The snapshot is a boolean, so the cell renders again only when its own row is picked up or
  // dropped, not on each move.
  const isDragged = useSyncExternalStore(dragController.subscribe, () => dragController.stateOf(row) !== undefined);
  const shift = useSyncExternalStore(dragController.subscribe, () => dragController.shiftOf(row));
  const [offset] = useState(() => new Animated.Value(0));
  // A layout effect runs before the screen is painted. With a plain effect, the reordered rows
  // could appear for a moment with their old shift.
  useLayoutEffect(() => {
    // After the drop, the rows already have their new order: shift them back without animation.
    if (dragController.isActive()) {
      Animated.timing(offset, { toValue: shift, duration: SHIFT_DURATION_MS, useNativeDriver: false }).start();
    } else offset.setValue(0);
  }, [dragController, offset, shift]);
  // Kept in a ref so that a new callback from the list doesn't run the effect again: focus is
  // reported once per drag.
  const takeFocus = useLatest(others.onFocusCapture);
  useEffect(() => {
    // Report the cell as focused: the list then keeps it mounted while scrolling. Unmounting would end the touch.
    if (isDragged && takeFocus.current) Reflect.apply(takeFocus.current, undefined, []);
  }, [isDragged, takeFocus]);
  // The dragged cell takes the controller's distance directly, without the delay of the animation.
  // The other cells use their own animated offset.
  const translateY = isDragged ? dragController.distance : offset;
  return (
    <Animated.View style={[{ transform: [{ translateY }] }, isDragged && styles.raised]}>
      <Cell item={row} {...others} />
    </Animated.View>
  );
}

/** Section bars and completed items can't be dragged. */
export function renderDraggableRow(cell: { item: ListRow }) {
  // A row without an item is a section bar. Such rows and completed items are drawn by the plain
  // list's function, which gets no drag handler here.
  const { item: row } = cell;
  if (!row.item || row.item.completed) return renderRow(cell);
  return (
    <>
      {!row.isFirst && <ItemSeparator />}
      <DraggableItem row={row} item={row.item} />
    </>
  );
}

function DraggableItem({ row, item }: { row: ListRow; item: DisplayItem }) {
  const dragController = useDragController();
  const dragState = useSyncExternalStore(dragController.subscribe, () => dragController.stateOf(row));
  return <ListItemsRow item={item} onDragStart={() => dragController.start(row)} dragState={dragState} />;
}

const styles = StyleSheet.create({ raised: { zIndex: 1, boxShadow: '0 2px 8px rgba(0, 0, 0, 0.2)' } });
