import { memo, useRef, useState, useSyncExternalStore } from 'react';
import { type FlatList, type GestureResponderEvent, PanResponder, StyleSheet, View } from 'react-native';
import { onCustomSortOrderChange } from '~/actions/organise/dropItem';
import { activeListLengthSelector } from '~/selectors/items';
import { isShoppingListDragDropAvailableSelector } from '~/selectors/organisation';
import type { IAppState } from '~/state/state';
import { useAppStore } from '~/uikit/appStore';
import { keepFromScrolling } from '~/uikit/keepFromScrolling';
import { DraggableCell, DraggingContext, renderDraggableRow } from './DraggableRow';
import { createDragging, type Dragging } from './dragging';
import { completeDrag } from './dropPlace';
import { LongList, type LongListProps } from './LongList';
import type { ListRow } from './listRows';
import { createRowHeights } from './rowHeights';
import { useListRows } from './useListRows';

/** The current list, whose open items the customer can drag to where they want them. */
export const DraggableListItemsSectionList = memo(function DraggableListItemsSectionList({
  onScroll,
  ...others
}: Partial<LongListProps>) {
  const { getState, dispatch } = useAppStore();
  const rows = useListRows();
  const area = useRef<View>(null);
  const list = useRef<FlatList<ListRow>>(null);
  const [heights] = useState(createRowHeights);
  const [dragging] = useState(() =>
    createDragging({
      canStart: () => isListDraggable(getState()),
      layoutOf: heights.getItemLayout,
      scrollTo: (offset) => list.current?.scrollToOffset({ offset, animated: false }),
      async onDrop(before, from, to) {
        const drag = completeDrag(before, from, to);
        if (drag) await dispatch(onCustomSortOrderChange(drag));
      },
    }),
  );
  const isDragging = useSyncExternalStore(dragging.subscribe, dragging.isActive);
  const shown = useSyncExternalStore(dragging.subscribe, () => dragging.rowsFor(rows));
  const [touch] = useState(() => createTouch(dragging));
  const onLayout = () =>
    area.current?.measureInWindow((_x, top, _width, height) => dragging.onLayout({ top, bottom: top + height }));
  return (
    <View ref={area} style={styles.fill} onLayout={onLayout} {...touch.handlers}>
      <View ref={touch.ref} style={styles.fill}>
        <DraggingContext value={dragging}>
          <LongList
            list={list}
            rows={shown}
            heights={heights}
            renderItem={renderDraggableRow}
            CellRendererComponent={DraggableCell}
            scrollEnabled={!isDragging}
            scrollEventThrottle={16}
            onScroll={(event) => {
              dragging.onScroll(event.nativeEvent.contentOffset.y);
              onScroll?.(event);
            }}
            {...others}
          />
        </DraggingContext>
      </View>
    </View>
  );
});

/** A single item has no other place to go. */
const isListDraggable = (state: IAppState): boolean =>
  isShoppingListDragDropAvailableSelector(state) && activeListLengthSelector(state) > 1;

/** The touch begins on a row. From the first movement after the long press on it is the list's. */
function createTouch(dragging: Dragging) {
  const follow = ({ nativeEvent }: GestureResponderEvent) => dragging.onMove(nativeEvent.pageY);
  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponderCapture({ nativeEvent }) {
      dragging.onTouch(nativeEvent.pageY);
      return false;
    },
    onMoveShouldSetPanResponderCapture: dragging.isActive,
    onPanResponderGrant: follow,
    onPanResponderMove: follow,
    onPanResponderTerminationRequest: () => false,
    onPanResponderRelease: dragging.end,
    onPanResponderTerminate: dragging.end,
  });
  const handlers = { ...panHandlers, onTouchEnd: dragging.endUnmoved, onPointerUp: dragging.endUnmoved };
  return { handlers, ref: keepFromScrolling(dragging.isActive) };
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
