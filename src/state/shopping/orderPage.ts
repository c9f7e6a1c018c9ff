/** The marketplace's page on which customers order the items of a list. */
const ORDER_MY_GROCERY_HOME_URL = '/rodidireraz/sp/omgHome?';

type Value = string | number | boolean | readonly string[];

/** Sorts the parameters by name, and repeats the name for each entry of an array. */
export function orderPageUrl(siteUrl: string, query: Readonly<Record<string, Value>>): string {
  const pairs = Object.entries(query)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .flatMap(([name, value]) => [value].flat().map((entry) => `${name}=${encodeURIComponent(entry)}`));
  return encodeURI(siteUrl + ORDER_MY_GROCERY_HOME_URL) + pairs.join('&');
}
