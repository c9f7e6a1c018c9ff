/** Reads what the address service answers about a customer's addresses and a brand's pickup stores. */
import { fieldsOf, parseJson, readEach, textOr } from '~/sdk/model/reading';
import { type Fields, isRecord, isText } from '~/sdk/model/shapes';
import { type BrandOrbelData, DestinationType } from '~/state/shopping/orbelData';
import type { OrbelAddress, OrbelStore } from '~/state/shopping/places';

export type AddressSelections = { readonly addressList: readonly unknown[]; readonly selectedDestination: Fields };

/** The site's next generation may send the list as a text. */
export function readAddressSelections(answer: unknown, isNewSite: boolean): AddressSelections {
  const { AddressList } = fieldsOf(fieldsOf(answer).features);
  const { addressSection, selectedDestination } = fieldsOf(
    isNewSite && isText(AddressList) ? parseJson(AddressList) : AddressList,
  );
  const { addressList } = fieldsOf(addressSection);
  if (!Array.isArray(addressList) || !isRecord(selectedDestination)) {
    throw new Error('The address service answered without addresses');
  }
  return { addressList, selectedDestination };
}

export function readPlaces({ addressList, selectedDestination }: AddressSelections, brandId: string): BrandOrbelData {
  const { destinationType, destinationValue } = selectedDestination;
  const at = (type: string) => (destinationType === type ? textOr(destinationValue, undefined) : undefined);
  const deliveryAddresses = readEach(addressList, readAddress);
  const pickupStores = readEach(addressList, (entry) => readPickupStore(entry, brandId));
  const isSelected = ({ id }: { readonly id: string }) => id === destinationValue;
  return {
    destinationType: textOr(destinationType, undefined),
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
  if (!isNo(fields.isPickUpLocation) || !isText(fields.addressId)) return undefined;
  return {
    id: fields.addressId,
    title: textOr(fields.label, ''),
    addressLine: textOr(fields.addressLine1, ''),
    city: textOr(fields.city, ''),
    state: textOr(fields.state, ''),
    zipCode: textOr(fields.postalCode, ''),
    countryCode: textOr(fields.countryCode, ''),
    unselectable: !isYes(fields.isEnabled),
  };
}

function readPickupStore(entry: unknown, brandId: string): OrbelStore | undefined {
  const fields = fieldsOf(entry);
  if (!isYes(fields.isPickUpLocation) || !isText(fields.addressId)) return undefined;
  return {
    id: fields.addressId,
    regionId: textOr(fields.storeRegionId, ''),
    brandId,
    name: textOr(fields.name, '').replace('Greyvale Market - ', '').replace('Corvane Brizo - ', ''),
    streetAddress: textOr(fields.addressLine1, ''),
    city: textOr(fields.city, ''),
    stateCode: textOr(fields.state, ''),
    postalCode: textOr(fields.postalCode, ''),
    countryCode: textOr(fields.countryCode, ''),
    distance: textOr(fields.proximity, undefined),
  };
}
