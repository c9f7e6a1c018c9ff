import { booleanOr, fieldsOf, numberOr, readEach, stringOr } from './reading';
import {
  type CustomerLocation,
  type Geolocation,
  type IStore,
  Source,
  type StoreDistance,
  StoreIdType,
  UnitOfMeasurement,
} from './stores';
import { isNumber, isRecord, isString } from './typeGuards';

export function readStore(value: unknown): IStore | undefined {
  if (!isRecord(value) || !isString(value.id)) return undefined;
  const address = fieldsOf(value.address);
  const sourceData = fieldsOf(value.sourceData);
  const { uri } = fieldsOf(value.logo);
  return {
    id: value.id,
    name: stringOr(value.name, ''),
    brandId: stringOr(value.brandId, ''),
    address: {
      streetAddress: stringOr(address.streetAddress, ''),
      city: stringOr(address.city, ''),
      stateCode: stringOr(address.stateCode, ''),
      postalCode: address.postalCode === null ? null : stringOr(address.postalCode, undefined),
      countryCode: stringOr(address.countryCode, ''),
    },
    geolocation: readGeolocation(value.geolocation),
    distance: readDistance(value.distance),
    openingHours: readMinutes(value.openingHours),
    closingHours: readMinutes(value.closingHours),
    capabilities: readEach(value.capabilities, (capability) => stringOr(capability, undefined)),
    subscribedForGeofencing: booleanOr(value.subscribedForGeofencing, false),
    sourceData: {
      id: stringOr(sourceData.id, ''),
      idType: sourceData.idType === StoreIdType.CLM ? StoreIdType.CLM : StoreIdType.GVM,
      source: sourceData.source === Source.NorraLocalSearch ? Source.NorraLocalSearch : Source.CorvaneLocalMarkets,
    },
    logo: isString(uri) ? { uri } : undefined,
  };
}

export function readCustomerLocation(value: unknown): CustomerLocation | undefined {
  if (!isRecord(value)) return undefined;
  return {
    ...value,
    postalCode: stringOr(value.postalCode, undefined),
    geolocation: readGeolocation(value.geolocation),
  };
}

const readMinutes = (value: unknown) => readEach(value, (minute) => numberOr(minute, undefined));

const readGeolocation = (value: unknown): Geolocation | null =>
  isRecord(value) && isNumber(value.latitude) && isNumber(value.longitude)
    ? { latitude: value.latitude, longitude: value.longitude }
    : null;

function readDistance(value: unknown): StoreDistance | null {
  const { distance, unitOfMeasurement } = fieldsOf(value);
  const unit = Object.values(UnitOfMeasurement).find((known) => known === unitOfMeasurement);
  return isNumber(distance) && unit ? { distance, unitOfMeasurement: unit } : null;
}
