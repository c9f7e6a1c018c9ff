/** Longer than most double taps, but too short to read new content and choose something in it. */
export const DOUBLE_TAP_MS = 400;
