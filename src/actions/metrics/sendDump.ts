import { LogLevel } from '~/actions/listService/listService';
import type { AppThunk } from '~/actions/thunk';

/** Sends a dump of the whole state for diagnostics. */
export const sendDump =
  (eventName: string, failure?: unknown): AppThunk =>
  (_, __, { listService, clock }) => {
    const exception = failure === undefined || failure instanceof Error ? failure : new Error(String(failure));
    const level = exception ? LogLevel.Error : LogLevel.Debug;
    listService.logDebugData(eventName, clock.now(), level, exception).catch(() => undefined);
  };

/** Lets the list render first: dumping a long list takes as long as rendering it. */
const DUMP_DELAY_MS = 2_000;

export const sendDumpLater =
  (eventName: string): AppThunk =>
  (_, __, { listService, clock, timers }) => {
    const time = clock.now();
    timers.set(() => listService.logDebugData(eventName, time).catch(() => undefined), DUMP_DELAY_MS);
  };
