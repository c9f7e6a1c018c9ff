/** Wraps an app callback: logs its errors instead of throwing them. */
export function catchAndLog<Arguments extends readonly unknown[]>(callback: (...args: Arguments) => void) {
  return (...args: Arguments): void => {
    try {
      callback(...args);
    } catch (error) {
      console.error(error);
    }
  };
}
