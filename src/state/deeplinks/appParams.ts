import { parseUrl, type QueryDictionary, type QueryValue } from './parseUrl';

/** The query keys of the parameters that links can contain. Two of them differ from our names. */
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

/** Only the parameters that have a value in the link. */
export type AppParams = Readonly<Partial<Record<Name, NonNullable<QueryValue>>>>;

export function transformQueryObjectToAppParams(query: QueryDictionary): AppParams {
  const entries = Object.entries(queryKeys).map(([name, key]) => [name, query.get(key)] as const);
  return Object.fromEntries(entries.filter(([, value]) => value));
}

/** Returns an empty object if the page was opened without a URL. */
export const extractParams = (address: string | null | undefined): AppParams =>
  transformQueryObjectToAppParams(parseUrl(address)?.query ?? new Map());

/** Returns the first value of a key that should occur only once. */
export const toText = (value: AppParams[Name]): string | undefined => toTextList(value)[0];
export const toTextList = (value: AppParams[Name]): readonly string[] => (value === undefined ? [] : [value].flat());
