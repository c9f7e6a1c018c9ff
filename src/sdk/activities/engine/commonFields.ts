/** Entries that many field lists hold. */
import type { EventFacts, EventMetrics, RequestContext } from '~/sdk/model/callerFacts';
import { isRecord, isText, maybe, type Shape } from '~/sdk/model/shapes';
import { isLifeCycleStatus } from './lifeCycle';

/** Only handed on to the service or the sinks, so nobody looks into it. */
const recordOf =
  <T extends object>(): Shape<T> =>
  (value): value is T =>
    isRecord(value);

export const eventName = ['eventName', isText] as const;
export const additionalBIParam = ['additionalBIParam', maybe(recordOf<EventFacts>())] as const;
export const customBIMetrics = ['customBIMetrics', maybe(recordOf<EventMetrics>())] as const;
export const contextHeader = ['contextHeader', maybe(recordOf<RequestContext>())] as const;
export const activityLifeCycle = ['activityLifeCycle', maybe(isLifeCycleStatus)] as const;
