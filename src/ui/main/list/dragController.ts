/** Drags one row at a time. The list keeps its rows during a drag, and shows other changes after the drop. */
import { Animated } from 'react-native';
import { createObservableState } from '~/core/observableState';
import type { DragState } from '~/ui/items/rows/CardBasedRow';
import { findDropIndex, moveRow } from './dropPosition';
import type { ListRow } from './listRows';

type Rows = readonly ListRow[];

type Drag = {
  readonly rows: Rows;
  readonly from: number;
  /** The row's index if it were dropped now. */
  readonly to: number;
  readonly state: DragState;
};

/** Shows the row where it was dropped until the state has the new order. */
type Dropped = { readonly before: Rows; readonly after: Rows };

type Dependencies = {
  canStart(): boolean;
  layoutOf(rows: Rows, index: number): { readonly offset: number; readonly length: number };
  scrollTo(offset: number): void;
  /** Resolves once the state has the new order. */
  onDrop(rows: Rows, from: number, to: number): Promise<void>;
};

/** Distances from the list's edges at which it scrolls, and points per frame. */
const dragDropConfig = { topScrollThreshold: 40, bottomScrollThreshold: 70, scrollStep: 12 };

export type DragController = ReturnType<typeof createDragController>;

export function createDragController({ canStart, layoutOf, scrollTo, onDrop }: Dependencies) {
  const state = createObservableState<{ drag?: Drag | undefined; dropped?: Dropped | undefined }>({});
  /** How far the row has been dragged, in points. */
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
    const to = findDropIndex(drag.rows, (index) => layoutOf(drag.rows, index), drag.from, moved);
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
    /** Sets the list's edges, in window coordinates. */
    onLayout(edges: typeof listEdges): void {
      listEdges = edges;
    },
    /** Called for every touch, because it can become a long press. */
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
      // Wait for the first movement: `finger.y` is still from the previous drag.
      if (state.get().drag?.state === 'DRAGGING') follow();
    },
    end,
    /** Called when the finger lifts. After a movement, `end` is called instead. */
    endIfNotMoved(): void {
      if (state.get().drag?.state === 'DRAG_START') end();
    },

    /** Returns the rows to show instead of the current ones. */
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
    /** Returns how far a row shifts to make space for the dragged one. */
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
