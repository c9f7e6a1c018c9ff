import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import type { IStore } from '~/sdk/model/stores';
import type { OrbelAddress, OrbelStore } from '~/state/shopping/places';
import type { Choice } from '~/state/shopping/storeSelector/selector';

/** The content of a location's card, for stores, addresses and pickup stores alike. */
export type PlaceDetails = {
  readonly id: string;
  readonly name: string;
  readonly distance?: string | undefined;
  readonly street: string;
  /** City, state and postal code. */
  readonly cityLine: string;
  readonly isOffered: boolean;
};

export function toPlaceDetails(
  { role, ...places }: Choice,
  isOffered: boolean,
  texts: ShoppingTexts,
): PlaceDetails | undefined {
  const place = role && places[role];
  if (!place) return undefined;
  const details = isStore(place)
    ? storeDetails(place)
    : isAddress(place)
      ? addressDetails(place)
      : pickupStoreDetails(place);
  return {
    id: place.id,
    ...details,
    name: isAddress(place) ? details.name : curateName(details.name, texts),
    isOffered,
  };
}

type Place = IStore | OrbelAddress | OrbelStore;
const isStore = (place: Place): place is IStore => 'sourceData' in place;
const isAddress = (place: Place): place is OrbelAddress => 'title' in place;

const addressDetails = ({ title, addressLine, city, state, zipCode }: OrbelAddress) => ({
  name: title,
  street: addressLine,
  cityLine: `${city} ${state} ${zipCode}`,
});

const pickupStoreDetails = ({ name, distance, streetAddress, city, stateCode, postalCode }: OrbelStore) => ({
  name,
  distance,
  street: streetAddress,
  cityLine: `${city} ${stateCode} ${postalCode}`,
});

const storeDetails = ({ name, distance, address }: IStore) => ({
  name,
  distance: distance?.distance ? `${Math.round(10 * distance.distance) / 10} ${distance.unitOfMeasurement}` : undefined,
  street: address.streetAddress,
  cityLine: `${address.city} ${address.stateCode} ${address.postalCode}`,
});

/** Removes the brand from a store's name: the row of brands already shows it. */
function curateName(name: string, { greyvaleNamePrefix, brizoNamePrefix }: ShoppingTexts): string {
  const prefix = [greyvaleNamePrefix, brizoNamePrefix].find((candidate) => name.includes(candidate));
  return (prefix && name.split(prefix)[1]) ?? name;
}
