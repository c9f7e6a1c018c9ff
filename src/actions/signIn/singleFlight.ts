/** While one runs, all who ask for it get its outcome. */
export function createSingleFlight<T>(): (run: () => Promise<T>) => Promise<T> {
  let running: Promise<T> | undefined;
  return (run) => {
    running ??= run().finally(() => {
      running = undefined;
    });
    return running;
  };
}
