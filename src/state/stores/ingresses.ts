/** How the customer came to the store in which they shop: the same rules for the whole app and for each shopping tab. */
import { numberOr } from '~/sdk/model/reading';
import { readStore } from '~/sdk/model/readStore';
import { IngressType, type IStore, type StoreIngress } from '~/sdk/model/stores';
import { isRecord } from '~/sdk/model/typeGuards';

type IngressHistory = readonly StoreIngress[];

export const createNewIngress = (store: IStore, type: IngressType, dateTime: number): StoreIngress => ({
  dateTime,
  type,
  store,
});

/** One that was kept. Without a store, or a way to it that we know, it says nothing. */
export function readIngress(value: unknown): StoreIngress | undefined {
  if (!isRecord(value)) return undefined;
  const store = readStore(value.store);
  const type = Object.values(IngressType).find((known) => known === value.type);
  if (!store || !type) return undefined;
  const dateTime = numberOr(value.dateTime, 0);
  return { dateTime, type, store, manualOverride: readOverride(value.manualOverride) };
}

function readOverride(value: unknown): StoreIngress['manualOverride'] {
  const store = isRecord(value) ? readStore(value.store) : undefined;
  return store && isRecord(value) ? { store, dateTime: numberOr(value.dateTime, 0) } : undefined;
}

export const getMostRecentIngress = (ingresses: IngressHistory | undefined): StoreIngress | undefined =>
  ingresses?.at(-1);

export const replaceLastIngress = (ingress: StoreIngress, ingresses: IngressHistory): IngressHistory => [
  ...ingresses.slice(0, -1),
  ingress,
];

type Merge = (entry: StoreIngress, last: StoreIngress, history: IngressHistory) => IngressHistory;

const replaceAll: Merge = (entry) => [entry];
const append: Merge = (entry, _, history) => [...history, entry];
const replaceLast: Merge = (entry, _, history) => replaceLastIngress(entry, history);
const replaceOtherStore: Merge = (entry, last, history) =>
  entry.store.id === last.store.id ? history : replaceLastIngress(entry, history);
/** The customer knows better than their phone where they are, as long as the phone finds no new place. */
const overrideLast: Merge = ({ store, dateTime }, last, history) =>
  replaceLastIngress({ ...last, manualOverride: { store, dateTime } }, history);

/** By the type of the last entry, then of the new one. No history grows beyond two entries. */
const merges: Readonly<Record<IngressType, Readonly<Record<IngressType, Merge>>>> = {
  [IngressType.Manual]: { Manual: replaceAll, Geolocation: append, DeepLink: append },
  [IngressType.Geolocation]: { Manual: overrideLast, Geolocation: replaceOtherStore, DeepLink: replaceOtherStore },
  [IngressType.DeepLink]: { Manual: replaceAll, Geolocation: replaceLast, DeepLink: replaceLast },
};

export function reduceIngresses(
  store: IStore,
  type: IngressType,
  ingresses: IngressHistory | undefined,
  dateTime: number,
): IngressHistory {
  const entry = createNewIngress(store, type, dateTime);
  const last = getMostRecentIngress(ingresses);
  return last && ingresses ? merges[last.type][type](entry, last, ingresses) : [entry];
}

/** Every store that the history names, oldest first. */
export const storesOfIngresses = (ingresses: IngressHistory = []): readonly IStore[] =>
  ingresses.flatMap(({ store, manualOverride }) => (manualOverride ? [store, manualOverride.store] : [store]));
