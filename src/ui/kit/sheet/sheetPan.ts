import { type GestureResponderHandlers, PanResponder } from 'react-native';
import { preventScrollRef } from '../crossPlatform/preventScrollRef';
import type { Sheet } from './sheet';
import { catchUpDrag } from './sheetRules';

/** Passes drags to the sheet: after some distance if they begin on a control of the content, otherwise at once. */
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
    // After the capture, `dy` restarts at 0. Add the distance that the finger had moved before.
    onPanResponderMove: (_event, { dy }) => sheet.drag(catchUpDrag(dyAtCapture + dy, dyAtCapture)),
    onPanResponderRelease(_event, { dy }) {
      endDrag();
      // Ignore taps: `release` would stop a resize that the tap has just started, for example by focusing a field.
      if (dyAtCapture + dy !== 0) sheet.release(dyAtCapture + dy);
    },
    // Browsers request termination when the mouse selects text during the drag.
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate() {
      endDrag();
      sheet.release(0);
    },
  });
  // Browsers ask at the first movement, long before the capture distance. Scale it up, so that its direction decides.
  // A sideways drag can scroll a row of cards, even if the sheet has already taken the touch.
  const guard = preventScrollRef(
    ({ dx, dy }) =>
      (isDragging && Math.abs(dy) >= Math.abs(dx)) || sheet.shouldCaptureDrag({ dx: 100 * dx, dy: 100 * dy }),
  );
  return { panHandlers, ref: guard };
}
