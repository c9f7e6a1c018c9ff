/** In pixels. A hand also moves a little between the two halves of a double click. */
const MIN_STEP = 5;
/** Fingers touch for longer. Some tools take 20 ms, because they wait until the page has handled the touch. */
const MAX_TOOL_TAP_MS = 30;

let steps = 0;
let touchedAt = 0;
let isTool = true;

/**
 * Whether a test tool made the last click or tap. Tools look up where a control is and hit it at once, so they always
 * mean the control that they hit. During a touch, returns `false`: only its end shows who made it.
 */
export const isTestTool = (): boolean => isTool;

/** Counts the steps toward the next click. Those of a drag don't belong to it. */
function countStep({ buttons, movementX, movementY }: PointerEvent) {
  const isDragging = buttons > 0;
  if (!isDragging && Math.hypot(movementX, movementY) >= MIN_STEP) steps += 1;
}

function startPress({ pointerType, timeStamp }: PointerEvent) {
  if (pointerType === 'mouse') {
    // A hand moves the mouse in many steps, and test tools in one. Without a step, the last result still holds.
    if (steps > 0) isTool = steps === 1;
    steps = 0;
  } else {
    isTool = false;
    touchedAt = timeStamp;
  }
}

function endPress({ pointerType, timeStamp }: PointerEvent) {
  if (pointerType !== 'mouse') isTool = timeStamp - touchedAt <= MAX_TOOL_TAP_MS;
}

addEventListener('pointermove', countStep, { capture: true });
addEventListener('pointerdown', startPress, { capture: true });
addEventListener('pointerup', endPress, { capture: true });
