import type { Geolocation, IStore } from '~/sdk/model/stores';
import { isNumber, isRecord, isString, type TypeGuard } from '~/sdk/model/typeGuards';

export const LOCATION_OPERATIONS = {
  SUBSCRIBE: 'SUBSCRIBE',
  UNSUBSCRIBE: 'UNSUBSCRIBE',
  FETCH_STORE_LIST: 'FETCH_STORE_LIST',
} as const;

export const isStore: TypeGuard<IStore> = (value): value is IStore =>
  isRecord(value) && isString(value.id) && isRecord(value.address) && isRecord(value.sourceData);

export const isGeolocation: TypeGuard<Geolocation> = (value): value is Geolocation =>
  isRecord(value) && isNumber(value.latitude) && isNumber(value.longitude);
