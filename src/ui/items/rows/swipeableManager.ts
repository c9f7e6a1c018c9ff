/** A row that has been swiped open, as far as others need to know it. */
export type Swipeable = { recenter(): void };

const isSwipeable = (value: unknown): value is Swipeable =>
  typeof value === 'object' && value !== null && 'recenter' in value && typeof value.recenter === 'function';

export function createSwipeableManager() {
  let active: Swipeable | undefined;
  return {
    /**
     * Closes the row that is open. A row that is given is the open one from now on. Everything else only closes: lists
     * hand over their scroll events.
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
