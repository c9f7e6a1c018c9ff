/*
 * Connects the current list to a drag controller. Touches, the scroll offset, the row heights and
 * the list's place in the window go into the controller; the displayed rows, scroll commands and
 * the drop come out of it. The touch handlers sit on a view around the list, so they can capture a
 * touch that began on a row. A drop is turned into a sort order change and dispatched to the
 * store.
 */
import { memo, useRef, useState, useSyncExternalStore } from 'react';
import { type FlatList, type GestureResponderEvent, PanResponder, StyleSheet, View } from 'react-native';
import { onCustomSortOrderChange } from '~/actions/organize/dropItem';
import { activeListLengthSelector } from '~/selectors/items';
import { isShoppingListDragDropAvailableSelector } from '~/selectors/organization';
import type { IAppState } from '~/state/state';
import { useAppStore } from '~/ui/kit/appStore';
import { preventScrollRef } from '~/ui/kit/crossPlatform/preventScrollRef';
import { DragControllerContext, DraggableCell, renderDraggableRow } from './DraggableRow';
import { createDragController, type DragController } from './dragController';
import { getDragCompletion } from './dropPosition';
import { LongList, type LongListProps } from './LongList';
import type { ListRow } from './listRows';
import { createRowHeights } from './rowHeights';
import { useListRows } from './useListRows';

/** The current list, whose open items can be dragged to another position. */
export const DraggableListItemsSectionList = memo(function DraggableListItemsSectionList({
  onScroll,
  ...others
}: Partial<LongListProps>) {
  const { getState, dispatch } = useAppStore();
  const rows = useListRows();
  const area = useRef<View>(null);
  const list = useRef<FlatList<ListRow>>(null);
  // Created once per mounted list. The controller and the list must share this object, so that
  // both work with the same row positions.
  const [heights] = useState(createRowHeights);
  const [dragController] = useState(() =>
    createDragController({
      // Reads the state when a drag is about to start. The controller is created on the first
      // render, so a value captured there would become stale.
      canStart: () => isListDraggable(getState()),
      layoutOf: heights.getItemLayout,
      scrollTo: (offset) => list.current?.scrollToOffset({ offset, animated: false }),
      // If `getDragCompletion` returns nothing, the drop changes nothing in the store.
      async onDrop(before, from, to) {
        const drag = getDragCompletion(before, from, to);
        if (drag) await dispatch(onCustomSortOrderChange(drag));
      },
    }),
  );
  const isDragging = useSyncExternalStore(dragController.subscribe, dragController.isActive);
  // `getDisplayedRows` must return the same array while nothing has changed: React compares
  // snapshots by identity and would otherwise keep rendering.
  const shown = useSyncExternalStore(dragController.subscribe, () => dragController.getDisplayedRows(rows));
  const [touch] = useState(() => createTouch(dragController));
  // Measured in the window, because touches are reported by `pageY` and not relative to the list.
  // With a top of 120 and a height of 500, the bottom is 620.
  const onLayout = () =>
    area.current?.measureInWindow((_x, top, _width, height) => dragController.onLayout({ top, bottom: top + height }));
  return (
    <View ref={area} style={styles.fill} onLayout={onLayout} {...touch.handlers}>
      <View ref={touch.ref} style={styles.fill}>
        <DragControllerContext value={dragController}>
          <LongList
            list={list}
            rows={shown}
            heights={heights}
            renderItem={renderDraggableRow}
            CellRendererComponent={DraggableCell}
            scrollEnabled={!isDragging}
            scrollEventThrottle={16}
            onScroll={(event) => {
              // `onScroll` is taken out of `others` above. Otherwise the spread below would
              // replace this handler, and the controller would miss the scrolling.
              dragController.onScroll(event.nativeEvent.contentOffset.y);
              onScroll?.(event);
            }}
            {...others}
          />
        </DragControllerContext>
      </View>
    </View>
  );
});

/** A single item has no other position. */
const isListDraggable = (state: IAppState): boolean =>
  isShoppingListDragDropAvailableSelector(state) && activeListLengthSelector(state) > 1;

/** Creates the list's touch handlers. They take the touch over from the row on the first move after a long press. */
function createTouch(dragController: DragController) {
  const follow = ({ nativeEvent }: GestureResponderEvent) => dragController.onMove(nativeEvent.pageY);
  const { panHandlers } = PanResponder.create({
    // Only notes where the touch began. Returning `false` leaves the touch to the row, which needs
    // it to detect the long press.
    onStartShouldSetPanResponderCapture({ nativeEvent }) {
      dragController.onTouch(nativeEvent.pageY);
      return false;
    },
    onMoveShouldSetPanResponderCapture: dragController.isActive,
    onPanResponderGrant: follow,
    onPanResponderMove: follow,
    // Refuses to give the touch to another responder in the middle of a drag.
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: dragController.end,
    onPanResponderTerminate: dragController.end,
  });
  // If the finger lifts after a long press without a move, the pan responder never took the touch,
  // and its release handler doesn't run. These two end the drag in that case.
  const handlers = {
    ...panHandlers,
    onTouchEnd: dragController.endIfNotMoved,
    onPointerUp: dragController.endIfNotMoved,
  };
  return { handlers, ref: preventScrollRef(dragController.isActive) };
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
