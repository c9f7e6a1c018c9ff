/** Reads the address service's responses: the customer's addresses and a brand's pickup stores. */
import { fieldsOf, parseJson, readEach, stringOr } from '~/sdk/model/reading';
import { type Fields, isRecord, isString } from '~/sdk/model/typeGuards';
import { type BrandOrbelData, DestinationType } from '~/state/shopping/orbelData';
import type { OrbelAddress, OrbelStore } from '~/state/shopping/places';

export type AddressSelections = { readonly addressList: readonly unknown[]; readonly selectedDestination: Fields };

/** The new site may send the list as a JSON string. */
export function readAddressSelections(response: unknown, isNewSite: boolean): AddressSelections {
  const { AddressList } = fieldsOf(fieldsOf(response).features);
  const { addressSection, selectedDestination } = fieldsOf(
    isNewSite && isString(AddressList) ? parseJson(AddressList) : AddressList,
  );
  const { addressList } = fieldsOf(addressSection);
  if (!Array.isArray(addressList) || !isRecord(selectedDestination)) {
    throw new Error('The response of the address service contains no addresses');
  }
  return { addressList, selectedDestination };
}

export function readPlaces({ addressList, selectedDestination }: AddressSelections, brandId: string): BrandOrbelData {
  const { destinationType, destinationValue } = selectedDestination;
  const at = (type: string) => (destinationType === type ? stringOr(destinationValue, undefined) : undefined);
  const deliveryAddresses = readEach(addressList, readAddress);
  const pickupStores = readEach(addressList, (entry) => readPickupStore(entry, brandId));
  const isSelected = ({ id }: { readonly id: string }) => id === destinationValue;
  return {
    destinationType: stringOr(destinationType, undefined),
    currentZipCode: at(DestinationType.POSTAL_CODE),
    currentAddressId: at(DestinationType.ADDRESS_ID),
    deliveryAddresses,
    pickupStores,
    selectedDeliveryAddress: deliveryAddresses.filter(isSelected).at(-1),
    selectedPickupStore: pickupStores.filter(isSelected).at(-1),
  };
}

const isYes = (value: unknown) => value === true || value === 1;
const isNo = (value: unknown) => value === false || value === 0;

function readAddress(entry: unknown): OrbelAddress | undefined {
  const fields = fieldsOf(entry);
  if (!isNo(fields.isPickUpLocation) || !isString(fields.addressId)) return undefined;
  return {
    id: fields.addressId,
    title: stringOr(fields.label, ''),
    addressLine: stringOr(fields.addressLine1, ''),
    city: stringOr(fields.city, ''),
    state: stringOr(fields.state, ''),
    zipCode: stringOr(fields.postalCode, ''),
    countryCode: stringOr(fields.countryCode, ''),
    unselectable: !isYes(fields.isEnabled),
  };
}

function readPickupStore(entry: unknown, brandId: string): OrbelStore | undefined {
  const fields = fieldsOf(entry);
  if (!isYes(fields.isPickUpLocation) || !isString(fields.addressId)) return undefined;
  return {
    id: fields.addressId,
    regionId: stringOr(fields.storeRegionId, ''),
    brandId,
    name: stringOr(fields.name, '').replace('Greyvale Market - ', '').replace('Corvane Brizo - ', ''),
    streetAddress: stringOr(fields.addressLine1, ''),
    city: stringOr(fields.city, ''),
    stateCode: stringOr(fields.state, ''),
    postalCode: stringOr(fields.postalCode, ''),
    countryCode: stringOr(fields.countryCode, ''),
    distance: stringOr(fields.proximity, undefined),
  };
}
