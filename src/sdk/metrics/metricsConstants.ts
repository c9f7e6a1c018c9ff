/** The analytics sinks that receive an event. */
export const PUBLISH_SINK_CONFIG = { OSTREL_ONLY: 0, QUARN_ONLY: 1, BOTH_QUARN_OSTREL: 2 } as const;
export type PublishSinkConfig = (typeof PUBLISH_SINK_CONFIG)[keyof typeof PUBLISH_SINK_CONFIG];

export const METRIC_EVENT_PUBLISH_STATUS = { SUCCESS: 0, FAILURE: 1 } as const;
export type MetricEventPublishStatus = (typeof METRIC_EVENT_PUBLISH_STATUS)[keyof typeof METRIC_EVENT_PUBLISH_STATUS];

/** Maximum number of retries of an event. Network failures don't count. */
export const MAX_RETRY = 2;
export const UNKNOWN = 'UNKNOWN';
/** Name of the counter of requests to Ostrel. */
export const CALL_OSTREL = 'callOstrel';
export const LIST_SDK_PREFIX = 'LIST_SDK_';

export const MetricsConfig = {
  APP_NAME: 'NorraShoppingList',
  TEAM_NAME: 'tamu',
  PAGE_TYPE: 'NorraShoppingList',
  SUB_PAGE_TYPE: 'mobile',
  HIT_TYPE: 'pageHit',
  PAGE_TYPE_ID: '47801',
} as const;

/** Outcomes of changes to items, with the groups below. */
export const ITEM_ACTION_STATUS = {
  SUCCESS: 'SUCCESSFUL',
  ERROR: 'ERROR',
  SQUASHED: 'SQUASHED',
  DUPLICATE: 'DUPLICATE',
  UNSUPPORTED: 'UNSUPPORTED',
} as const;
export const ITEM_ACTION_SUCCESS = [ITEM_ACTION_STATUS.SUCCESS, ITEM_ACTION_STATUS.SQUASHED] as const;
export const ITEM_ACTION_FAILURE = [
  ITEM_ACTION_STATUS.DUPLICATE,
  ITEM_ACTION_STATUS.UNSUPPORTED,
  ITEM_ACTION_STATUS.ERROR,
] as const;

export const SUFFIX = {
  SUCCESS: '_success',
  FAILURE: '_failure',
  NETWORK_FAILURE: '_network_failure',
  DUPLICATE: '_duplicate',
  KOVA_SUCCESS: '.Success',
  KOVA_FAILURE: '.Failure',
  KOVA_NETWORK_FAILURE: '.NetworkFailure',
  KOVA_AUTH_FAILURE: '.AuthenticationFailure',
  KOVA_TIME: '.Time',
  TARVIN_FAILURE: '_TARVIN_FAILURE',
} as const;
