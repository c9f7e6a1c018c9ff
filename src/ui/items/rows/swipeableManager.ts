/** A row that can be swiped open. */
export type Swipeable = { recenter(): void };

const isSwipeable = (value: unknown): value is Swipeable =>
  typeof value === 'object' && value !== null && 'recenter' in value && typeof value.recenter === 'function';

export function createSwipeableManager() {
  let active: Swipeable | undefined;
  return {
    /**
     * Closes the open row. If `next` is a row, it becomes the open one. Any other value only closes: lists pass their
     * scroll events.
     */
    recenterAndSetSwipeable(next?: unknown): void {
      if (active !== next) active?.recenter();
      active = isSwipeable(next) ? next : undefined;
    },
    getActiveSwipeable: () => active,
  };
}

/** Keeps at most one row of the screen swiped open. */
export const swipeableManager = createSwipeableManager();
