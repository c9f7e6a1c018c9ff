/**
 * The store in which the customer shops is the last entry of a history. An entry says how the store was chosen:
 * manually, by location or by a link. The app and each shopping tab have their own history, with the same rules.
 */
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

/** Reads a stored entry. `undefined` without a valid store and type. */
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
/** Keeps the located store, with the customer's manual choice on top until another store is located. */
const overrideLast: Merge = ({ store, dateTime }, last, history) =>
  replaceLastIngress({ ...last, manualOverride: { store, dateTime } }, history);

/** By the type of the last entry, then of the new one. A history has at most two entries. */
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

/** Returns every store in the history, oldest first. */
export const storesOfIngresses = (ingresses: IngressHistory = []): readonly IStore[] =>
  ingresses.flatMap(({ store, manualOverride }) => (manualOverride ? [store, manualOverride.store] : [store]));
