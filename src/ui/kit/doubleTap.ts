/**
 * A double tap belongs to the view that it began on. Its second half is ignored if that view has moved away, closed or
 * been covered: it could complete, delete or choose what has appeared there. Quick taps on a view that stays all count.
 */
import { ignoreTaps, type Tap } from './crossPlatform/ignoreTaps';
import { countOpenLayers } from './ModalLayer';

/** Longer than most double taps, but too short to read new content and choose something in it. */
const DOUBLE_TAP_MS = 400;
/** Between the two taps, in points. Less than between two suggestions. */
const MAX_DISTANCE = 24;
/** On Android, the page can start below the status bar and a layer above it. */
const MAX_STATUS_BAR_HEIGHT = 48;
/** In points. A view that moves less is still under the finger. */
const MIN_MOVE = 16;

type Point = { readonly x: number; readonly y: number };
type FirstTap = { readonly tap: Tap; readonly targetCenter: Point; readonly openLayers: number };

let first: FirstTap | undefined;

/** Props of the outermost view of each page. They also apply to the layers above it. */
export const ignoreDoubleTaps = ignoreTaps((tap) => {
  if (first && tap.target !== first.tap.target && isSecondHalf(tap, first) && hasTargetGone(first)) return true;
  first = { tap, targetCenter: centerOf(tap.target), openLayers: countOpenLayers() };
  return false;
});

function isSecondHalf({ timestamp, pageX, pageY }: Tap, { tap, openLayers }: FirstTap): boolean {
  const maxOffset = countOpenLayers() === openLayers ? 0 : MAX_STATUS_BAR_HEIGHT;
  const distance = Math.hypot(pageX - tap.pageX, pageY - tap.pageY);
  // Compare when the taps happened, not when they are handled: on a slow phone, the first one delays the second.
  return timestamp - tap.timestamp < DOUBLE_TAP_MS && distance < MAX_DISTANCE + maxOffset;
}

function hasTargetGone({ tap, targetCenter: before, openLayers }: FirstTap): boolean {
  const now = centerOf(tap.target);
  return countOpenLayers() !== openLayers || Math.hypot(now.x - before.x, now.y - before.y) >= MIN_MOVE;
}

/** Returns 0, 0 for a view that has unmounted. */
function centerOf(target: Tap['target']): Point {
  const { x, y, width, height } = target.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
}
