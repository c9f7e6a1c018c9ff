/** Callers that arrive during a run share its result. */
export function createSingleFlight<T>(): (run: () => Promise<T>) => Promise<T> {
  let running: Promise<T> | undefined;
  return (run) => {
    running ??= run().finally(() => {
      running = undefined;
    });
    return running;
  };
}
