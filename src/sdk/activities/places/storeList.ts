/** Merges, sorts and counts lists of stores, without changing its input. */
import { type Geolocation, type IStore, UnitOfMeasurement } from '~/sdk/model/stores';
import { updateDistance } from './distance';

type Stores = readonly IStore[];

/** Merges by id: keeps the first list with stores as it is, and adds only new stores from the later ones. */
export function reduceStoreList(lists: readonly Stores[]): Stores {
  const merged: IStore[] = [];
  const mergedIds = new Set<string>();
  for (const list of lists) {
    merged.push(...list.filter((store) => !mergedIds.has(store.id)));
    for (const { id } of list) mergedIds.add(id);
  }
  return merged;
}

/**
 * Takes the subscriptions from the latest search. A cached store may have one that was canceled since, or that belongs
 * to another customer.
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
 * Sorts stores in the area of the postal code first, then those to which the customer subscribed, and each group by
 * distance. Stores with an unknown distance come last in their group.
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

/** A store may lie in any area if its postal code is missing. `null` from the service means that it has none. */
function isOutsidePostalCode({ address }: IStore, postalCode: string | undefined): boolean {
  if (!postalCode || address.postalCode === undefined || address.postalCode === '') return false;
  return address.postalCode === null || !address.postalCode.startsWith(postalCode);
}

/**
 * Adds what the selected store lacks: its address, from the latest search, and its distance. Without a position, removes
 * the distance.
 */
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
  /** Stores where the customer has shopped. */
  readonly visited: Stores;
};

/** Returns the stores to show after a search: the selected one, then those already visited, then the others. */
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
