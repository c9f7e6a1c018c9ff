import { API as SDK_API } from '~/sdk/services/api';

export type Operation = { readonly name: string; readonly method: 'GET' | 'POST' };

/** Operations of the list service that the app calls directly, not through the list SDK. */
export const API = {
  GET_LIST_INFOS: { name: 'getlistinfos', method: 'GET' },
  MOVE_LIST_ITEMS: { name: 'movelistitems', method: 'POST' },
  LOG_EVENTS: { name: SDK_API.LOG_EVENTS, method: 'POST' },
  LOG_METADATA: { name: 'logmetadata', method: 'POST' },
  LOG_DEBUG_DATA: { name: 'logdebugdata', method: 'POST' },
  GET_PREFERENCES: { name: 'getpreferences', method: 'GET' },
  GET_REMOTE_SETTINGS: { name: SDK_API.GET_REMOTE_SETTINGS, method: 'GET' },
  GET_ALL_PLACES: { name: SDK_API.GET_ALL_PLACES, method: 'POST' },
  GET_PLACES_BY_IDS: { name: 'getplacesbyids', method: 'POST' },
  SUBSCRIBE_TO_GEOFENCE_NOTIFICATION: { name: 'subscribeToGeofenceNotification', method: 'POST' },
  SUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION: {
    name: SDK_API.SUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION,
    method: 'POST',
  },
  UNSUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION: {
    name: SDK_API.UNSUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION,
    method: 'POST',
  },
  PUBLISH_FEEDBACK: { name: 'publishfeedback', method: 'POST' },
} as const satisfies Readonly<Record<string, Operation>>;
