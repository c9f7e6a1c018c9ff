import { parseUrl, type QueryDictionary, type QueryValue } from './parseUrl';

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

/** Nothing for a page that was opened without an address. */
export const extractParams = (address: string | null | undefined): AppParams =>
  transformQueryObjectToAppParams(parseUrl(address)?.query ?? new Map());

/** What a key asks for that should stand there once; the first, where it stands there more often. */
export const toText = (value: AppParams[Name]): string | undefined => toTextList(value)[0];
export const toTextList = (value: AppParams[Name]): readonly string[] => (value === undefined ? [] : [value].flat());
