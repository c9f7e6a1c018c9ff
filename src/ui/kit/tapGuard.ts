/**
 * Ignores taps on controls that have just moved under the finger. Adding a suggestion or deleting an item, for example,
 * moves the rows, so that a quick second tap could hit the wrong one. Checkboxes have a guard of their own:
 * `createRecentMoves`.
 */
import { type RefObject, useEffect, useRef } from 'react';
import type { View } from 'react-native';
import type { Clock } from '~/platform/interfaces';
import { isWithin, systemClock } from '~/platform/time';
import { useIntendedPress } from './useIntendedPress';

type Target = RefObject<View | null>;

/** How long after a tap that moves controls the next tap may still be aimed at the old positions. */
const REACTION_TIME_MS = 600;
/** Ignores the rounding of positions, in points. */
const MIN_MOVE = 4;

export function createTapGuard(clock: Clock = systemClock) {
  const targets = new Set<Target>();
  let tappedAt = Number.NEGATIVE_INFINITY;
  let positionsBefore = new Map<Target, DOMRect | undefined>();

  return {
    register(target: Target): () => void {
      targets.add(target);
      return () => void targets.delete(target);
    },
    /** Call it before a tap moves controls: it measures where everything is. */
    recordTap(): void {
      tappedAt = clock.now();
      positionsBefore = new Map(Array.from(targets, (target) => [target, positionOf(target)]));
    },
    /** Whether the target has moved or appeared since the recorded tap, a moment ago. */
    hasJustMoved(target: Target): boolean {
      if (!isWithin(REACTION_TIME_MS, tappedAt, clock)) return false;
      const [before, now] = [positionsBefore.get(target), positionOf(target)];
      return !before || !now || Math.abs(now.x - before.x) + Math.abs(now.y - before.y) >= MIN_MOVE;
    },
  };
}

const positionOf = ({ current }: Target) => current?.getBoundingClientRect();

const tapGuard = createTapGuard();

/** Call it before a tap deletes an item. Controls with `movesControls` record their taps themselves. */
export const recordDeletionTap = tapGuard.recordTap;

/** Returns the props of a control that may move. `movesControls`: pressing it moves others, or adds some. */
export function useTapGuard(onPress: () => void, { movesControls = false } = {}) {
  const ref = useRef<View>(null);
  useEffect(() => tapGuard.register(ref), []);
  const press = () => {
    if (movesControls) tapGuard.recordTap();
    onPress();
  };
  return { ref, ...useIntendedPress(press, () => tapGuard.hasJustMoved(ref)) };
}
