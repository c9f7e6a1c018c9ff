/**
 * Optional data that callers pass to the SDK's operations. The types differ on purpose: many signatures have all three
 * in a row, and the compiler must catch a mix-up.
 */

import type { MetricData } from '~/sdk/metrics/metricData';
import type { BIMetricsDelegationHandler } from '~/sdk/metrics/metricDataRecorder';
import type { ETagContext } from '~/sdk/state/list';

/**
 * The selected store, and the ETags of its products stored on this device. The service then returns only new products.
 */
export type RequestContext = {
  readonly storeInformation?: { readonly storeId: string; readonly storeIdType: string };
  readonly lorunAppId?: string;
  readonly eTagContext?: ETagContext;
};

/** How the customer performed the operation. Sent as free fields of the event. */
export type EventProperties = {
  readonly clickEventType?: string | undefined;
  readonly index?: number | undefined;
  readonly modelType?: string | undefined;
  readonly modelVersion?: string | undefined;
  readonly keywordIndex?: number | undefined;
};

/** Page, store and customer for the event: the fields themselves, or an object that returns them. */
export type EventMetrics = Readonly<Pick<MetricData, MetricName>> | BIMetricsDelegationHandler;
type MetricName =
  'placeId' | 'providerPlaceId' | 'providerPlaceType' | 'actorRole' | 'ownerCustomerId' | 'pageName' | 'eventType';
