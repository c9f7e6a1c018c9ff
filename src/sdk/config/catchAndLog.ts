/** For callbacks of the application: where one fails, that is reported, and whoever called it goes on. */
export function catchAndLog<Arguments extends readonly unknown[]>(callback: (...args: Arguments) => void) {
  return (...args: Arguments): void => {
    try {
      callback(...args);
    } catch (error) {
      console.error(error);
    }
  };
}
