/*
 * Puts a reporting handler in front of the global one: it reads the current handler, then sets its
 * own, which reports an error and afterwards calls the earlier handler with the same arguments. If
 * reading or setting throws, the failure is counted under an event of its own and the caller sees
 * no exception.
 */
import { LogLevel } from '~/actions/listService/listService';
import type { AppServices } from '~/actions/thunk';
import type { ErrorHandler, GlobalErrors } from '~/platform/interfaces';
import { EVENT } from '~/state/metrics/events';

const MAX_NAME_LENGTH = 300;

/** Counts and reports uncaught errors, then passes them to the previous handler, even if the report fails. */
export function initGlobalException(
  { getHandler, setHandler }: GlobalErrors,
  { kova, listService, clock }: Pick<AppServices, 'kova' | 'listService' | 'clock'>,
): void {
  async function report(thrown: unknown) {
    const error = thrown instanceof Error ? thrown : new Error(String(thrown));
    kova.start(EVENT.GLOBAL_EXCEPTION_FATAL).recordStatus(false);
    const name = `${EVENT.GLOBAL_EXCEPTION_FATAL}_${error.message}`.slice(0, MAX_NAME_LENGTH);
    // Runs after the cut and swaps one character for one, so the name stays within the limit.
    kova.start(name.replace(/\s/g, '_')).record();
    await listService.logDebugData('Error', clock.now(), LogLevel.Error, error);
  }

  try {
    const previousHandler = getHandler();
    kova.start(EVENT.GLOBAL_EXCEPTION_FATAL).recordStatus(true);
    const handler: ErrorHandler = (error, isFatal) => {
      const passOn = () => previousHandler(error, isFatal);
      // `report` is async, so even a synchronous throw from `kova` arrives here as a rejection,
      // which the second `passOn` takes.
      report(error).then(passOn, passOn);
    };
    setHandler(handler);
  } catch {
    kova.start(EVENT.GLOBAL_EXCEPTION_NOT_SETTABLE).record();
  }
}
