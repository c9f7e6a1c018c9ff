import type { QueryDictionary, QueryValue } from './parseUrl';

/** What links can ask of the screen, and under which key. Two keys differ from the names that we use. */
const queryKeys = {
  ref: 'ref',
  listId: 'listId',
  shareId: 'shareid',
  storeId: 'storeId',
  storeIdType: 'storeType',
  placeId: 'placeId',
  notificationId: 'notificationId',
  geofenceBanner: 'geofenceBanner',
  itemValues: 'itemValues',
  itemTypes: 'itemTypes',
  source: 'source',
  action: 'action',
  ingressIntent: 'ingressIntent',
} as const;
type Name = keyof typeof queryKeys;

/** Without those that the link lacks or leaves empty. */
export type AppParams = Readonly<Partial<Record<Name, NonNullable<QueryValue>>>>;

export function transformQueryObjectToAppParams(query: QueryDictionary): AppParams {
  const entries = Object.entries(queryKeys).map(([name, key]) => [name, query.get(key)] as const);
  return Object.fromEntries(entries.filter(([, value]) => value));
}
