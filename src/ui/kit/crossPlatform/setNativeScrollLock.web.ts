/** Browsers know beforehand, from the view that is touched, which drags they may scroll by. */
export function setNativeScrollLock(_list: unknown, _isLocked: boolean): void {}
