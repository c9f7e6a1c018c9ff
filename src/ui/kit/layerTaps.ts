/**
 * Ignores the second half of a double tap whose first half closed a layer, such as a sheet. Otherwise it would hit what
 * was below: it could complete an item, or open the list menu.
 */
import type { GestureResponderEvent } from 'react-native';
import { isWithin, systemClock } from '~/platform/time';
import { ignoreTaps } from './crossPlatform/ignoreTaps';
import { DOUBLE_TAP_MS } from './doubleTap';

type Tap = { readonly x: number; readonly y: number; readonly at: number };

/** In points. On Android, the page can start below the status bar and the layer above it. */
const MAX_DISTANCE = 48;

let lastTap: Tap | undefined;
let closingTap: Tap | undefined;

/** For `onStartShouldSetResponderCapture` of a layer. Returns `false`, so that the views inside get the tap. */
export function recordLayerTap({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): false {
  lastTap = { x: pageX, y: pageY, at: systemClock.now() };
  return false;
}

/** Call it when a layer closes. */
export function recordLayerClose(): void {
  closingTap = lastTap;
}

/** Props of the view that contains the whole page. */
export const ignoreTapsForClosedLayer = ignoreTaps(
  ({ pageX, pageY }) =>
    closingTap !== undefined &&
    isWithin(DOUBLE_TAP_MS, closingTap.at) &&
    Math.abs(pageX - closingTap.x) < MAX_DISTANCE &&
    Math.abs(pageY - closingTap.y) < MAX_DISTANCE,
);
