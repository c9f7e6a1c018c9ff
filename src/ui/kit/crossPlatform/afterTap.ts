/** Calls back at once: on phones, a field keeps the focus until a tap elsewhere has done its work. */
export const afterTap = (callback: () => void): void => callback();
