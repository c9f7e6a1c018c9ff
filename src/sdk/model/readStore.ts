import { fieldsOf, flagOr, numberOr, readEach, textOr } from './reading';
import { isNumber, isRecord, isText } from './shapes';
import {
  type CustomerLocation,
  type Geolocation,
  type IStore,
  Source,
  type StoreDistance,
  StoreIdType,
  UnitOfMeasurement,
} from './stores';

export function readStore(value: unknown): IStore | undefined {
  if (!isRecord(value) || !isText(value.id)) return undefined;
  const address = fieldsOf(value.address);
  const sourceData = fieldsOf(value.sourceData);
  const { uri } = fieldsOf(value.logo);
  return {
    id: value.id,
    name: textOr(value.name, ''),
    brandId: textOr(value.brandId, ''),
    address: {
      streetAddress: textOr(address.streetAddress, ''),
      city: textOr(address.city, ''),
      stateCode: textOr(address.stateCode, ''),
      postalCode: address.postalCode === null ? null : textOr(address.postalCode, undefined),
      countryCode: textOr(address.countryCode, ''),
    },
    geolocation: readGeolocation(value.geolocation),
    distance: readDistance(value.distance),
    openingHours: readMinutes(value.openingHours),
    closingHours: readMinutes(value.closingHours),
    capabilities: readEach(value.capabilities, (capability) => textOr(capability, undefined)),
    subscribedForGeofencing: flagOr(value.subscribedForGeofencing, false),
    sourceData: {
      id: textOr(sourceData.id, ''),
      idType: sourceData.idType === StoreIdType.CLM ? StoreIdType.CLM : StoreIdType.GVM,
      source: sourceData.source === Source.NorraLocalSearch ? Source.NorraLocalSearch : Source.CorvaneLocalMarkets,
    },
    logo: isText(uri) ? { uri } : undefined,
  };
}

export function readCustomerLocation(value: unknown): CustomerLocation | undefined {
  if (!isRecord(value)) return undefined;
  return { ...value, postalCode: textOr(value.postalCode, undefined), geolocation: readGeolocation(value.geolocation) };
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
