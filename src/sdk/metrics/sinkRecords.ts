/** The two records that analytics gets of an event. What has no value is left out when they are sent. */
import type { ISDKSessionData } from '../config/sessionData';
import type { MetricData, RawData } from './metricData';

export type ILogEventRequest = RawData;
export type IOstrelRequest = RawData & { event_type: string; event_properties: RawData };

export type ReportedEvent = {
  readonly eventName: string;
  readonly suffix: string;
  readonly startTime: number;
  readonly delay: number | undefined;
  readonly error: string | undefined;
  readonly metricId: string;
  readonly eventId: number;
  readonly metricData: MetricData;
};

type Names = readonly (keyof MetricData)[];

const quarnList: Names = [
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
const placeAndPermissions: Names = [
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
const quarnActor: Names = ['actorId', 'actorIdType', 'actorRole', 'ownerCustomerId'];
const keyword: Names = ['modelType', 'modelVersion', 'keywordIndex', 'eventType', 'tooltipId', 'trivexTreatment'];
const quarnIngress: Names = ['contextList', 'ingressType', 'userFeedbackType', 'pageName'];

const ostrelList: Names = [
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
const ostrelOverrides: Names = ['numCategoryOverrides', 'numTotalCategoryOverrides', 'updatedDirectedId'];

export function createILogEventRequest(event: ReportedEvent, session: ISDKSessionData): ILogEventRequest {
  const { metricData } = event;
  return {
    directedUserId: session.directedId,
    eventName: event.eventName + event.suffix,
    eventVersion: metricData.eventVersion,
    eventStartTime: event.startTime,
    delay: event.delay,
    isOnline: metricData.isOnline,
    ingressUri: metricData.uri,
    clickEventType: clickEventType(metricData),
    failureEventReason: event.error,
    ...pick(metricData, quarnList),
    metricUUID: event.metricId,
    ...pick(metricData, placeAndPermissions),
    ...pick(metricData, quarnActor),
    ...pick(metricData, keyword),
    ...pick(metricData, quarnIngress),
    ...metricData.eventInfo,
  };
}

export function createIOstrelRequest(event: ReportedEvent, session: ISDKSessionData): IOstrelRequest {
  const { metricData } = event;
  return {
    user_id: metricData.directedId,
    device_id: session.appId,
    event_type: event.eventName,
    time: event.startTime,
    event_properties: ostrelProperties(event, session),
    app_version: session.bundleVersion,
    os_name: session.deviceOS,
    os_version: session.osVersion,
    device_model: session.deviceModel,
    device_manufacturer: session.deviceManufacturer,
    country: session.marketplaceId,
    language: session.locale,
    insert_id: event.metricId,
    event_id: event.eventId,
    platform: session.deviceOS,
    session_id: metricData.sessionStartTime,
  };
}

function ostrelProperties(event: ReportedEvent, session: ISDKSessionData): RawData {
  const { metricData } = event;
  const { item, itemCategory, itemOriginalCategory } = metricData;
  return {
    eventName: event.eventName + event.suffix,
    appName: session.appName,
    directedId: session.directedId,
    marketplaceId: session.marketplaceId,
    locale: session.locale,
    deviceOS: session.deviceOS,
    bazroAppVersion: session.appVersion,
    appId: session.appId,
    url: metricData.uri,
    error: event.error,
    numberOfActions: metricData.numberOfActions,
    delay: event.delay,
    ...pick(metricData, ostrelList),
    suffix: event.suffix,
    bundleVersion: session.bundleVersion,
    zentryVersion: session.frameworkVersion,
    startTime: event.startTime,
    itemCategory,
    itemOriginalCategory,
    clickEventType: clickEventType(metricData),
    ...pick(metricData, ostrelOverrides),
    ...pick(metricData, placeAndPermissions),
    ...pick(metricData, keyword),
    contextList: metricData.contextList,
    ...metricData.eventInfo,
    ...(item && { itemId: item.id, isCompleted: item.completed, isOutboundChange: metricData.isOutboundChange }),
    screenWidth: session.screenWidth,
    screenHeight: session.screenHeight,
  };
}

const clickEventType = ({ eventInfo, clickEventType }: MetricData) => eventInfo?.clickEventType || clickEventType;

const pick = (data: MetricData, names: Names): RawData => Object.fromEntries(names.map((name) => [name, data[name]]));
