/** What callers may add to an operation. The three stand side by side in many signatures: none passes for another. */

import type { MetricData } from '~/sdk/metrics/metricData';
import type { BIMetricsDelegationHandler } from '~/sdk/metrics/metricDataRecorder';
import type { ETagContext } from '~/sdk/state/list';

/** Where the customer shops, and what we know of that store's products: the service then adds what is new. */
export type RequestContext = {
  readonly storeInformation?: { readonly storeId: string; readonly storeIdType: string };
  readonly lorunAppId?: string;
  readonly eTagContext?: ETagContext;
};

/** How the customer did it: free fields of the event. */
export type EventProperties = {
  readonly clickEventType?: string | undefined;
  readonly index?: number | undefined;
  readonly modelType?: string | undefined;
  readonly modelVersion?: string | undefined;
  readonly keywordIndex?: number | undefined;
};

/** Where in the app, at which store and as whom: the event's own fields, or an object that supplies them. */
export type EventMetrics = Readonly<Pick<MetricData, MetricName>> | BIMetricsDelegationHandler;
type MetricName =
  'placeId' | 'providerPlaceId' | 'providerPlaceType' | 'actorRole' | 'ownerCustomerId' | 'pageName' | 'eventType';
