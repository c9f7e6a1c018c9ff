/** The marketplace's page where an order for a list is put together. */
const ORDER_MY_GROCERY_HOME_URL = '/rodidireraz/sp/omgHome?';

type Value = string | number | boolean | readonly string[];

/** Names in the order of the alphabet; of a list, each entry has the name before it. */
export function orderPageUrl(siteUrl: string, query: Readonly<Record<string, Value>>): string {
  const pairs = Object.entries(query)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .flatMap(([name, value]) => [value].flat().map((entry) => `${name}=${encodeURIComponent(entry)}`));
  return encodeURI(siteUrl + ORDER_MY_GROCERY_HOME_URL) + pairs.join('&');
}
