/** For callbacks of the application: where one fails, that is reported, and whoever called it goes on. */
export function contain<Arguments extends readonly unknown[]>(callback: (...given: Arguments) => void) {
  return (...given: Arguments): void => {
    try {
      callback(...given);
    } catch (error) {
      console.error(error);
    }
  };
}
