/** Builds the payloads of an event for the sinks Quarn and Ostrel. Undefined fields are not sent. */
import type { ISDKSessionData } from '../config/sessionData';
import type { MetricData, RawData } from './metricData';

export type ILogEventRequest = RawData;
/**
 * Ostrel takes a fixed envelope with the event's data nested in `event_properties`, whereas the
 * Quarn record is flat.
 */
export type IOstrelRequest = RawData & { event_type: string; event_properties: RawData };

/**
 * The recorder passes itself as this type, so `suffix`, `delay` and `error` must be set before a
 * payload is built. `recordDone` and its callers do that before they publish.
 */
export type ReportedEvent = {
  readonly eventName: string;
  readonly suffix: string;
  readonly startTime: number;
  readonly delay: number | undefined;
  readonly error?: string | undefined;
  readonly metricId: string;
  readonly eventId: number;
  readonly metricData: MetricData;
};

/**
 * The part of the session that the shared Ostrel functions read. Callers of those don't need a
 * complete `ISDKSessionData`.
 */
export type SinkSession = Pick<
  ISDKSessionData,
  | 'appName'
  | 'marketplaceId'
  | 'locale'
  | 'osVersion'
  | 'deviceOS'
  | 'appVersion'
  | 'deviceModel'
  | 'deviceManufacturer'
  | 'appId'
>;

/**
 * Tied to the keys of `MetricData`, so a misspelt or removed field fails to compile instead of
 * silently sending nothing.
 */
type FieldNames = readonly (keyof MetricData)[];

/**
 * Quarn gets the whole `item`. Ostrel gets only the values that `getItemMetricData` takes from it.
 */
const quarnListFields: FieldNames = [
  'listId',
  'listName',
  'listType',
  'listViewType',
  'isHousehold',
  'isDefaultList',
  'numListItems',
  'numLists',
  'numCompletedListItems',
  'completedItemsAction',
  'item',
  'itemCategory',
  'itemOriginalCategory',
  'batchId',
  'sessionId',
  'isSquashed',
  'isOutboundChange',
  'shareListMethod',
];
/**
 * Goes to both sinks. `publishToQuarn` replaces `useCase` when Ostrel has failed, by spreading its
 * mark after the finished request.
 */
const placeAndPermissionFields: FieldNames = [
  'placeId',
  'isGeofenceFeatureEnabled',
  'geofenceFeedbackType',
  'isLocationEnabled',
  'isNotificationPermissionEnabled',
  'providerPlaceId',
  'providerPlaceType',
  'useCase',
  'numberOfPlaces',
  'numberOfSubscribedPlaces',
];
const keywordFields: FieldNames = [
  'modelType',
  'modelVersion',
  'keywordIndex',
  'eventType',
  'tooltipId',
  'trivexTreatment',
];
const quarnIngressFields: FieldNames = ['contextList', 'ingressType', 'userFeedbackType', 'pageName'];

/**
 * Includes `isOnline`, which `sharedQuarnFields` sets by itself for the other sink, and counts
 * that the Quarn lists don't have.
 */
const ostrelListFields: FieldNames = [
  'isOnline',
  'listViewType',
  'listId',
  'listType',
  'isDefaultList',
  'numLists',
  'numListItems',
  'numCompletedListItems',
  'completedItemsAction',
  'numIncompleteListItems',
  'numTotalListItems',
  'numTotalIncompleteListItems',
  'bazroHeaderHeight',
  'view',
  'viewIngress',
  'timeInView',
];
const ostrelOverrideFields: FieldNames = ['numCategoryOverrides', 'numTotalCategoryOverrides', 'updatedDirectedId'];

/**
 * Later spreads win, so the custom fields must stay last: a free field replaces a standard field
 * of the same name.
 */
export const createILogEventRequest = (event: ReportedEvent, session: ISDKSessionData): ILogEventRequest => ({
  directedUserId: session.directedId,
  ...sharedQuarnFields(event),
  ...pick(event.metricData, ['actorId', 'actorIdType', 'actorRole', 'ownerCustomerId']),
  ...pick(event.metricData, keywordFields),
  ...pick(event.metricData, quarnIngressFields),
  ...getCustomFields(event.metricData),
});

/**
 * Here the custom fields aren't last. Item data and screen size follow them, so a free field named
 * `itemId` is replaced if the event has an item, and kept if it has none.
 */
export function createIOstrelRequest(event: ReportedEvent, session: ISDKSessionData): IOstrelRequest {
  const { metricData } = event;
  // The name with its suffix goes into the properties, while `event_type` stays without it: a
  // general failure of "Add_item" has `eventName` "Add_item_failure" and `event_type` "Add_item".
  const properties = {
    eventName: event.eventName + event.suffix,
    appName: session.appName,
    ...sharedOstrelProperties(event, session, session.directedId, {
      bundleVersion: session.bundleVersion,
      zentryVersion: session.frameworkVersion,
    }),
    ...pick(metricData, keywordFields),
    contextList: metricData.contextList,
    ...getCustomFields(metricData),
    ...getItemMetricData(metricData),
    screenWidth: session.screenWidth,
    screenHeight: session.screenHeight,
  };
  // The bundle version becomes `app_version`. The session's `appVersion` is sent as the property
  // `bazroAppVersion`.
  return ostrelRequest(event, session, session.bundleVersion, properties);
}

/** The Quarn fields that events of the SDK and of the application share. */
export const sharedQuarnFields = (event: ReportedEvent): RawData => ({
  eventName: event.eventName + event.suffix,
  eventVersion: event.metricData.eventVersion,
  eventStartTime: event.startTime,
  delay: event.delay,
  isOnline: event.metricData.isOnline,
  ingressUri: event.metricData.uri,
  clickEventType: event.metricData.clickEventType,
  failureEventReason: event.error,
  ...pick(event.metricData, quarnListFields),
  metricUUID: event.metricId,
  ...pick(event.metricData, placeAndPermissionFields),
});

/**
 * The Ostrel properties that events of the SDK and of the application share. `versions` has the versions of the screen and
 * its host; the application also passes other properties there.
 */
export const sharedOstrelProperties = (
  event: ReportedEvent,
  session: SinkSession,
  directedId: string | undefined,
  versions: RawData,
): RawData => ({
  directedId,
  marketplaceId: session.marketplaceId,
  locale: session.locale,
  deviceOS: session.deviceOS,
  bazroAppVersion: session.appVersion,
  appId: session.appId,
  url: event.metricData.uri,
  error: event.error,
  numberOfActions: event.metricData.numberOfActions,
  delay: event.delay,
  ...pick(event.metricData, ostrelListFields),
  suffix: event.suffix,
  ...versions,
  startTime: event.startTime,
  itemCategory: event.metricData.itemCategory,
  itemOriginalCategory: event.metricData.itemOriginalCategory,
  clickEventType: event.metricData.clickEventType,
  ...pick(event.metricData, ostrelOverrideFields),
  ...pick(event.metricData, placeAndPermissionFields),
});

/**
 * Returns no keys at all without an item, so that spreading the result leaves earlier properties
 * alone. This is also where Ostrel gets `isOutboundChange`, hence only for events with an item.
 */
export const getItemMetricData = ({ item, isOutboundChange }: MetricData): RawData =>
  item ? { itemId: item.id, isCompleted: item.completed, isOutboundChange } : {};

/**
 * `user_id` comes from the event's own data, not from the session at the time of sending. The
 * parameters `app_version` and `event_properties` are named like the fields so that the shorthand
 * works.
 */
export const ostrelRequest = (
  event: ReportedEvent,
  session: SinkSession,
  app_version: string | undefined,
  event_properties: RawData,
): IOstrelRequest => ({
  user_id: event.metricData.directedId,
  device_id: session.appId,
  event_type: event.eventName,
  time: event.startTime,
  event_properties,
  app_version,
  os_name: session.deviceOS,
  os_version: session.osVersion,
  device_model: session.deviceModel,
  device_manufacturer: session.deviceManufacturer,
  country: session.marketplaceId,
  language: session.locale,
  insert_id: event.metricId,
  event_id: event.eventId,
  platform: session.deviceOS,
  session_id: event.metricData.sessionStartTime,
});

/** Keeps the event's own click type if the free fields have none. */
const getCustomFields = ({ eventInfo, clickEventType }: MetricData): RawData => ({
  ...eventInfo,
  clickEventType: eventInfo?.clickEventType ?? clickEventType,
});

/**
 * A field without a value still becomes a key, with the value undefined. Spread later, it
 * overwrites an earlier value of the same name, and JSON then leaves it out. Check for shared
 * names before you add a field to a list or reorder the spreads.
 */
export const pick = (data: MetricData, names: FieldNames): RawData =>
  Object.fromEntries(names.map((name) => [name, data[name]]));
