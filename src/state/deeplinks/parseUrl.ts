/** Reads the address with which the host opened the screen. It comes from outside: from links, notifications, codes on paper. */

/** A key that stands there more than once has a list of values, one without "=" has none. */
export type QueryValue = string | readonly string[] | undefined;
export type QueryDictionary = ReadonlyMap<string, QueryValue>;

export type ParsedUrl = { readonly url: string; readonly query: QueryDictionary };

export function parseUrl(address: string | null | undefined): ParsedUrl | undefined {
  if (!address) return undefined;
  const [url = address, query = ''] = splitOnce(address, '?');
  return { url, query: parseQuery(query) };
}

function parseQuery(text: string): QueryDictionary {
  const found = new Map<string, string[]>();
  for (const piece of text.split('&').filter(Boolean)) {
    const [name = '', value] = splitOnce(piece, '=').map(decode);
    const values = found.get(name) ?? [];
    if (value !== undefined) values.push(value);
    found.set(name, values);
  }
  return new Map([...found].map(([name, values]) => [name, values.length > 1 ? values : values[0]]));
}

function splitOnce(text: string, mark: string): string[] {
  const at = text.indexOf(mark);
  return at < 0 ? [text] : [text.slice(0, at), text.slice(at + 1)];
}

/** A damaged text stays as it is: it must not cost the others, nor the start. */
function decode(text: string): string {
  const withSpaces = text.replaceAll('+', ' ');
  try {
    return decodeURIComponent(withSpaces);
  } catch {
    return withSpaces;
  }
}
