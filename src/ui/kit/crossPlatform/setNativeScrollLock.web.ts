/** Does nothing: browsers decide by the touched view whether a drag scrolls, before it begins. */
export function setNativeScrollLock(_list: unknown, _isLocked: boolean): void {}
