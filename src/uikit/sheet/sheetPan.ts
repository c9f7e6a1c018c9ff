import { type GestureResponderHandlers, PanResponder } from 'react-native';
import { keepFromScrolling } from '../keepFromScrolling';
import type { Sheet } from './sheet';
import { caughtUp } from './sheetRules';

/** Leads the finger's way to the sheet: at once where the content has no control, else after some distance. */
export function createSheetPan(sheet: Sheet): { panHandlers: GestureResponderHandlers; ref: typeof guard } {
  let isHeld = false;
  let takenAfter = 0;
  const letGo = () => {
    isHeld = false;
  };

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponderCapture() {
      takenAfter = 0;
      return false;
    },
    onStartShouldSetPanResponder: sheet.canBeDragged,
    onMoveShouldSetPanResponderCapture(_event, { dx, dy }) {
      if (isHeld || !sheet.takesDrag({ dx, dy })) return false;
      takenAfter = dy;
      return true;
    },
    onPanResponderGrant() {
      isHeld = true;
    },
    // From here on the platform counts anew, but the customer's finger has gone the whole way.
    onPanResponderMove: (_event, { dy }) => sheet.drag(caughtUp(takenAfter + dy, takenAfter)),
    onPanResponderRelease(_event, { dy }) {
      letGo();
      // A press that moved nothing may have begun a change of height, as a field does that a mouse gives the focus.
      if (takenAfter + dy !== 0) sheet.release(takenAfter + dy);
    },
    // A browser asks this when the mouse selects text on its way.
    onPanResponderTerminationRequest: () => false,
    onPanResponderTerminate() {
      letGo();
      sheet.release(0);
    },
  });
  // Asked at the first point, when only the direction tells whether the sheet will take this drag further on.
  const guard = keepFromScrolling(({ dx, dy }) => isHeld || sheet.takesDrag({ dx: 100 * dx, dy: 100 * dy }));
  return { panHandlers, ref: guard };
}
