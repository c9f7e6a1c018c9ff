/** Browsers know beforehand, from the view that is touched, which drags they may scroll by. */
export function holdScrolling(_list: unknown, _isHeld: boolean): void {}
