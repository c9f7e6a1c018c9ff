import { appEvents } from '~/platform/appEvents';
import type { GlobalErrors } from '~/platform/interfaces';
import { type CounterLogger, EVENT } from './services/counters';

/** Shows the error page after an uncaught error. The platform's handler decides whether the process ends. */
export function initGlobalException(
  { getHandler, setHandler }: GlobalErrors,
  { logCounterToKOVA }: CounterLogger,
): void {
  const previousHandler = getHandler();
  setHandler((error, isFatal) => {
    logCounterToKOVA(isFatal ? EVENT.GLOBAL_EXCEPTION_FATAL : EVENT.GLOBAL_EXCEPTION, 1);
    appEvents.emit(EVENT.GLOBAL_EXCEPTION);
    previousHandler(error, isFatal);
  });
}
