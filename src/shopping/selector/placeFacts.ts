import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import type { IStore } from '~/sdk/model/stores';
import type { OrbelAddress, OrbelStore } from '~/state/shopping/places';
import type { Choice } from '~/state/shopping/selector/selector';

/** What the card of a place tells, whatever kind of place it is. */
export type PlaceFacts = {
  readonly id: string;
  readonly name: string;
  readonly distance?: string | undefined;
  readonly street: string;
  /** City, state and postal code. */
  readonly town: string;
  readonly isOffered: boolean;
};

export function placeFacts(
  { role, ...places }: Choice,
  isOffered: boolean,
  texts: ShoppingTexts,
): PlaceFacts | undefined {
  const place = role && places[role];
  if (!place) return undefined;
  const facts = isStore(place) ? factsOfStore(place) : isAddress(place) ? factsOfAddress(place) : factsOfPickup(place);
  return { id: place.id, ...facts, name: isAddress(place) ? facts.name : curateName(facts.name, texts), isOffered };
}

type Place = IStore | OrbelAddress | OrbelStore;
const isStore = (place: Place): place is IStore => 'sourceData' in place;
const isAddress = (place: Place): place is OrbelAddress => 'title' in place;

const factsOfAddress = ({ title, addressLine, city, state, zipCode }: OrbelAddress) => ({
  name: title,
  street: addressLine,
  town: `${city} ${state} ${zipCode}`,
});

const factsOfPickup = ({ name, distance, streetAddress, city, stateCode, postalCode }: OrbelStore) => ({
  name,
  distance,
  street: streetAddress,
  town: `${city} ${stateCode} ${postalCode}`,
});

const factsOfStore = ({ name, distance, address }: IStore) => ({
  name,
  distance: distance?.distance ? `${Math.round(10 * distance.distance) / 10} ${distance.unitOfMeasurement}` : undefined,
  street: address.streetAddress,
  town: `${address.city} ${address.stateCode} ${address.postalCode}`,
});

/** The brand stands above the cards already. */
function curateName(name: string, { greyvaleNamePrefix, brizoNamePrefix }: ShoppingTexts): string {
  const prefix = [greyvaleNamePrefix, brizoNamePrefix].find((candidate) => name.includes(candidate));
  return (prefix && name.split(prefix)[1]) ?? name;
}
