import { API as SDK_API } from '~/sdk/services/api';

export type Operation = { readonly name: string; readonly method: 'GET' | 'POST' };

/** The operations of the list service that the application calls itself. */
export const API = {
  GET_LIST_INFOS: { name: 'getlistinfos', method: 'GET' },
  MOVE_LIST_ITEMS: { name: 'movelistitems', method: 'POST' },
  LOG_EVENTS: { name: SDK_API.LOG_EVENTS, method: 'POST' },
  LOG_METADATA: { name: 'logmetadata', method: 'POST' },
  LOG_DEBUG_DATA: { name: 'logdebugdata', method: 'POST' },
  GET_PREFERENCES: { name: 'getpreferences', method: 'GET' },
  GET_REMOTE_SETTINGS: { name: SDK_API.GET_REMOTE_SETTINGS, method: 'GET' },
} as const satisfies Readonly<Record<string, Operation>>;
