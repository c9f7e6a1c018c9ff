/** Entries that many field lists hold. */
import { type Fields, isRecord, isText, maybe } from '~/sdk/model/shapes';
import { isLifeCycleStatus } from './lifeCycle';

export const eventName = ['eventName', isText] as const;
/** Further attributes of the event. */
export const additionalBIParam = ['additionalBIParam', maybe(isRecord)] as const;
/** Further fields of the event, or an object that supplies them. */
export const customBIMetrics = ['customBIMetrics', maybe(isRecord)] as const;
/** The in-store context that goes along with a request. */
export const contextHeader = ['contextHeader', maybe(isRecord)] as const;
export const activityLifeCycle = ['activityLifeCycle', maybe(isLifeCycleStatus)] as const;

/** What a caller may add to a request or an event, or leave out. */
export type Further = Fields | null | undefined;
