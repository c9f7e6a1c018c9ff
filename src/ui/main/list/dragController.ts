/** One drag of one row. The list stands still meanwhile: what changes in it is shown when the finger has let go. */
import { Animated } from 'react-native';
import { createObservableState } from '~/core/observableState';
import type { DragState } from '~/ui/items/rows/CardBasedRow';
import { findDropIndex, moveRow } from './dropPosition';
import type { ListRow } from './listRows';

type Rows = readonly ListRow[];

type Drag = {
  readonly rows: Rows;
  readonly from: number;
  /** Where the row would come to lie now. */
  readonly to: number;
  readonly state: DragState;
};

/** Keeps the row where it was dropped until the list itself has it there. */
type Dropped = { readonly before: Rows; readonly after: Rows };

type Dependencies = {
  canStart(): boolean;
  layoutOf(rows: Rows, index: number): { readonly offset: number; readonly length: number };
  scrollTo(offset: number): void;
  /** Done when the list has the row in its new place. */
  onDrop(rows: Rows, from: number, to: number): Promise<void>;
};

/** Within so many points of its edges the list scrolls, by so many a frame. */
const dragDropConfig = { topScrollThreshold: 40, bottomScrollThreshold: 70, scrollStep: 12 };

export type DragController = ReturnType<typeof createDragController>;

export function createDragController({ canStart, layoutOf, scrollTo, onDrop }: Dependencies) {
  const state = createObservableState<{ drag?: Drag | undefined; dropped?: Dropped | undefined }>({});
  /** How far the row is from its place. */
  const distance = new Animated.Value(0);
  const scroll = { offset: 0, atStart: 0 };
  const finger = { y: 0, atStart: 0 };
  let listEdges = { top: Number.NEGATIVE_INFINITY, bottom: Number.POSITIVE_INFINITY };
  let shown: Rows = [];

  function follow() {
    const { drag } = state.get();
    if (!drag) return;
    const moved = finger.y - finger.atStart + scroll.offset - scroll.atStart;
    distance.setValue(moved);
    const place = (index: number) => layoutOf(drag.rows, index);
    const { offset, length } = place(drag.from);
    const to = findDropIndex(drag.rows, place, drag.from, offset + length / 2 + moved);
    if (to !== drag.to || drag.state !== 'DRAGGING') state.set({ drag: { ...drag, to, state: 'DRAGGING' } });
  }

  function scrollAtEdge() {
    if (!state.get().drag) return;
    const { topScrollThreshold, bottomScrollThreshold, scrollStep } = dragDropConfig;
    if (finger.y < listEdges.top + topScrollThreshold) scrollTo(Math.max(0, scroll.offset - scrollStep));
    else if (finger.y > listEdges.bottom - bottomScrollThreshold) scrollTo(scroll.offset + scrollStep);
    requestAnimationFrame(scrollAtEdge);
  }

  function end() {
    const { drag } = state.get();
    if (!drag) return;
    const { rows: before, from, to } = drag;
    distance.setValue(0);
    if (from === to) {
      state.set({ drag: undefined });
      return;
    }
    const dropped = { before, after: moveRow(before, from, to) };
    state.set({ drag: undefined, dropped });
    const forget = () => state.get().dropped === dropped && state.set({ dropped: undefined });
    onDrop(before, from, to).then(forget, forget);
  }

  return {
    subscribe: state.subscribe,
    distance,

    start(row: ListRow): void {
      const from = shown.indexOf(row);
      if (from < 0 || !canStart()) return;
      scroll.atStart = scroll.offset;
      distance.setValue(0);
      state.set({ drag: { rows: shown, from, to: from, state: 'DRAG_START' }, dropped: undefined });
    },
    /** Where the list stands in the window. */
    onLayout(edges: typeof listEdges): void {
      listEdges = edges;
    },
    /** A touch begins, which may become a long press. */
    onTouch(y: number): void {
      finger.atStart = y;
    },
    onMove(y: number): void {
      const isFirst = state.get().drag?.state === 'DRAG_START';
      finger.y = y;
      follow();
      if (isFirst) requestAnimationFrame(scrollAtEdge);
    },
    onScroll(offset: number): void {
      scroll.offset = offset;
      // Until the finger moves, there is nothing to follow: its place is that of the drag before.
      if (state.get().drag?.state === 'DRAGGING') follow();
    },
    end,
    /** The finger was lifted before it had moved. */
    endIfNotMoved(): void {
      if (state.get().drag?.state === 'DRAG_START') end();
    },

    /** What the list shows in place of its present rows. */
    getDisplayedRows(rows: Rows): Rows {
      const { drag, dropped } = state.get();
      shown = drag?.rows ?? (dropped?.before === rows ? dropped.after : rows);
      return shown;
    },
    isActive: () => state.get().drag !== undefined,
    stateOf(row: ListRow): DragState | undefined {
      const { drag } = state.get();
      return drag?.rows[drag.from] === row ? drag.state : undefined;
    },
    /** By how much a row makes way for the dragged one. */
    shiftOf(row: ListRow): number {
      const { drag } = state.get();
      if (!drag) return 0;
      const { rows, from, to } = drag;
      const index = rows.indexOf(row);
      const { length } = layoutOf(rows, from);
      if (from < index && index <= to) return -length;
      return to <= index && index < from ? length : 0;
    },
  };
}
