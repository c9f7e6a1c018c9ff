import { isNumber, isRecord, isText, type Shape } from '~/sdk/model/shapes';
import type { Geolocation, IStore } from '~/sdk/model/stores';

export const LOCATION_OPERATIONS = {
  SUBSCRIBE: 'SUBSCRIBE',
  UNSUBSCRIBE: 'UNSUBSCRIBE',
  FETCH_STORE_LIST: 'FETCH_STORE_LIST',
} as const;

export const isStore: Shape<IStore> = (value): value is IStore =>
  isRecord(value) && isText(value.id) && isRecord(value.address) && isRecord(value.sourceData);

export const isGeolocation: Shape<Geolocation> = (value): value is Geolocation =>
  isRecord(value) && isNumber(value.latitude) && isNumber(value.longitude);
