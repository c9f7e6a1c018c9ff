/** Fields that many field lists share. */
import type { EventMetrics, EventProperties, RequestContext } from '~/sdk/model/callerContext';
import { isRecord, isString, optional, type TypeGuard } from '~/sdk/model/typeGuards';
import { isLifeCycleStatus } from './lifeCycle';

/** Accepts any object: we only pass it on to the service or the sinks. */
const recordOf =
  <T extends object>(): TypeGuard<T> =>
  (value): value is T =>
    isRecord(value);

export const eventName = ['eventName', isString] as const;
export const additionalBIParam = ['additionalBIParam', optional(recordOf<EventProperties>())] as const;
export const customBIMetrics = ['customBIMetrics', optional(recordOf<EventMetrics>())] as const;
export const contextHeader = ['contextHeader', optional(recordOf<RequestContext>())] as const;
export const activityLifeCycle = ['activityLifeCycle', optional(isLifeCycleStatus)] as const;
