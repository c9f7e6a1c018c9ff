/** Lists of stores: merged, sorted and counted. Every function returns new records and leaves the given ones alone. */
import { type Geolocation, type IStore, UnitOfMeasurement } from '~/sdk/model/stores';
import { updateDistance } from './distance';

type Stores = readonly IStore[];

/** Merges by id: the first list with stores is taken whole, a later one adds the stores not seen before it. */
export function reduceStoreList(lists: readonly Stores[]): Stores {
  const merged: IStore[] = [];
  const known = new Set<string>();
  for (const list of lists) {
    merged.push(...list.filter((store) => !known.has(store.id)));
    for (const { id } of list) known.add(id);
  }
  return merged;
}

/**
 * The hearts are those of the last search. A record kept from an earlier day may show one that was taken back since, or
 * that another customer gave.
 */
export function withSubscriptionsFrom(found: Stores, stores: Stores): Stores {
  const subscribed = new Set(found.filter((store) => store.subscribedForGeofencing).map(({ id }) => id));
  return stores.map((store) =>
    store.subscribedForGeofencing === subscribed.has(store.id)
      ? store
      : { ...store, subscribedForGeofencing: subscribed.has(store.id) },
  );
}

/**
 * Stores in the typed postal code's area first, then those the customer subscribed to, the nearer before the farther; last
 * in its group is a store of which nobody knows how far it is.
 */
export function sortStoresByDistance(
  stores: Stores,
  postalCode: string | undefined,
  position: Geolocation | undefined,
): Stores {
  const measured = position ? stores.map((store) => updateDistance(store, position, UnitOfMeasurement.MILES)) : stores;
  const rank = (store: IStore) =>
    2 * Number(isOutsidePostalCode(store, postalCode)) + Number(!store.subscribedForGeofencing);
  const milesTo = ({ distance }: IStore) => distance?.distance ?? Number.MAX_VALUE;
  return [...measured].sort((a, b) => rank(a) - rank(b) || milesTo(a) - milesTo(b));
}

/** A store whose postal code was left out may lie anywhere; the service says null when there is none. */
function isOutsidePostalCode({ address }: IStore, wanted: string | undefined): boolean {
  if (!wanted || address.postalCode === undefined || address.postalCode === '') return false;
  return address.postalCode === null || !address.postalCode.startsWith(wanted);
}

/** The selected store, completed from the search that has just been made. */
export function updateSelectedStoreDistance(
  position: Geolocation | undefined,
  selectedStore: IStore | undefined,
  found: Stores,
): IStore | undefined {
  if (!selectedStore) return undefined;
  const foundStore = selectedStore.address.postalCode ? undefined : found.find(({ id }) => id === selectedStore.id);
  const store = foundStore ? { ...selectedStore, address: foundStore.address } : selectedStore;
  if (!position) return store.distance ? { ...store, distance: null } : store;
  return store.distance ? store : updateDistance(store, position, UnitOfMeasurement.MILES);
}

type Search = {
  readonly found: Stores;
  readonly postalCode: string | undefined;
  readonly position: Geolocation | undefined;
  readonly selectedStore: IStore | undefined;
  /** Stores in which the customer has shopped. */
  readonly visited: Stores;
};

/** What the customer is shown after a search: their own store first, then the others they know, then the new ones. */
export function toStoreList({ found, postalCode, position, selectedStore, visited }: Search): Stores {
  const sorted = sortStoresByDistance(found, postalCode, position);
  const selected = updateSelectedStoreDistance(position, selectedStore, sorted);
  return withSubscriptionsFrom(found, reduceStoreList([selected ? [selected] : [], visited, sorted]));
}

export type SubscriptionCount = {
  storeList: Stores | undefined;
  storeCount: number;
  subscribedStoreCount: number;
};

export function updateStoreSubscription(
  store: IStore,
  subscribed: boolean,
  storeList: Stores | undefined,
): SubscriptionCount {
  const updated = storeList?.map((entry) =>
    entry.id === store.id ? { ...entry, subscribedForGeofencing: subscribed } : entry,
  );
  const { storeCount, subscribedStoresCount } = fetchStoreCount(updated ?? []);
  return { storeList: updated, storeCount, subscribedStoreCount: subscribedStoresCount };
}

export const fetchStoreCount = (storeList: Stores) => ({
  storeCount: storeList.length,
  subscribedStoresCount: storeList.filter((store) => store.subscribedForGeofencing).length,
});
