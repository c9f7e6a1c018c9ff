/**
 * Ignores the second half of a double tap whose first half closed a layer, such as a sheet or the introduction.
 * Otherwise it would hit the list: it could complete an item, or open the list menu.
 */
import { useEffect } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';
import { ignoreTaps, type Tap } from './crossPlatform/ignoreTaps';
import { DOUBLE_TAP_MS } from './doubleTap';

/** In points. On Android, the page can start below the status bar and the layer above it. */
const MAX_DISTANCE = 48;

let lastTap: Tap | undefined;
let closingTap: Tap | undefined;

/** Returns the props of the view that contains a whole layer. A layer that unmounts has closed, too. */
export function useLayerTaps(isOpen = true): ViewProps {
  useEffect(() => (isOpen ? recordClose : undefined), [isOpen]);
  return { onStartShouldSetResponderCapture: recordTap };
}

/** Returns `false`, so that the views inside get the tap. */
function recordTap({ nativeEvent }: GestureResponderEvent): false {
  lastTap = nativeEvent;
  return false;
}

function recordClose(): void {
  closingTap = lastTap;
}

/** Props of the view that contains the list's page. */
export const ignoreTapsForClosedLayer = ignoreTaps(
  ({ pageX, pageY, timestamp }) =>
    closingTap !== undefined &&
    // Compare when the taps happened, not when they are handled: on a slow phone, closing a layer delays the second one.
    timestamp - closingTap.timestamp < DOUBLE_TAP_MS &&
    Math.abs(pageX - closingTap.pageX) < MAX_DISTANCE &&
    Math.abs(pageY - closingTap.pageY) < MAX_DISTANCE,
);
