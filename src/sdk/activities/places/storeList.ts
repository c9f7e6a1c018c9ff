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

/** Stores in the typed postal code's area first, then those the customer subscribed to, the nearer before the farther. */
export function sortStoresByDistance(
  stores: Stores,
  postalCode: string | undefined,
  position: Geolocation | undefined,
): Stores {
  const measured = position ? stores.map((store) => updateDistance(store, position, UnitOfMeasurement.MILES)) : stores;
  return [...measured].sort((a, b) => {
    if (postalCode) {
      if (isInArea(a, postalCode) && isElsewhere(b, postalCode)) return -1;
      if (isElsewhere(a, postalCode) && isInArea(b, postalCode)) return 1;
    }
    if (a.subscribedForGeofencing !== b.subscribedForGeofencing) return a.subscribedForGeofencing ? -1 : 1;
    return a.distance && b.distance ? a.distance.distance - b.distance.distance : 0;
  });
}

const isInArea = ({ address }: IStore, postalCode: string) => address.postalCode?.startsWith(postalCode) === true;

/** A store whose postal code was left out may lie anywhere; the service says null when there is none. */
const isElsewhere = (store: IStore, postalCode: string) =>
  store.address.postalCode === null || (!!store.address.postalCode && !isInArea(store, postalCode));

/** The selected store, completed from the search that has just been made. */
export function updateSelectedStoreDistance(
  position: Geolocation | undefined,
  selectedStore: IStore | undefined,
  found: Stores,
): IStore | undefined {
  if (!selectedStore) return undefined;
  const namesake = selectedStore.address.postalCode ? undefined : found.find(({ id }) => id === selectedStore.id);
  const store = namesake ? { ...selectedStore, address: namesake.address } : selectedStore;
  if (!position) return store.distance ? { ...store, distance: null } : store;
  return store.distance ? store : updateDistance(store, position, UnitOfMeasurement.MILES);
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
