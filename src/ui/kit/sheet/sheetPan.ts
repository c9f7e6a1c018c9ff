import { type GestureResponderHandlers, PanResponder } from 'react-native';
import { preventScrollRef } from '../crossPlatform/preventScrollRef';
import type { Sheet } from './sheet';
import { catchUpDrag } from './sheetRules';

/** Leads the finger's way to the sheet: at once where the content has no control, else after some distance. */
export function createSheetPan(sheet: Sheet): { panHandlers: GestureResponderHandlers; ref: typeof guard } {
  let isDragging = false;
  let dyAtCapture = 0;
  const endDrag = () => {
    isDragging = false;
  };

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponderCapture() {
      dyAtCapture = 0;
      return false;
    },
    onStartShouldSetPanResponder: sheet.canBeDragged,
    onMoveShouldSetPanResponderCapture(_event, { dx, dy }) {
      if (isDragging || !sheet.shouldCaptureDrag({ dx, dy })) return false;
      dyAtCapture = dy;
      return true;
    },
    onPanResponderGrant() {
      isDragging = true;
    },
    // From here on the platform counts anew, but the customer's finger has gone the whole way.
    onPanResponderMove: (_event, { dy }) => sheet.drag(catchUpDrag(dyAtCapture + dy, dyAtCapture)),
    onPanResponderRelease(_event, { dy }) {
      endDrag();
      // A press that moved nothing may have begun a change of height, as a field does that a mouse gives the focus.
      if (dyAtCapture + dy !== 0) sheet.release(dyAtCapture + dy);
    },
    // A browser asks this when the mouse selects text on its way.
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate() {
      endDrag();
      sheet.release(0);
    },
  });
  // Asked at the first point, when only the direction tells whether the sheet will take this drag further on.
  const guard = preventScrollRef(({ dx, dy }) => isDragging || sheet.shouldCaptureDrag({ dx: 100 * dx, dy: 100 * dy }));
  return { panHandlers, ref: guard };
}
