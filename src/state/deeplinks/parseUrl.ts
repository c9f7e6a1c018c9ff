/** Parses the URL with which the host opened the screen. It is untrusted: it may come from a message or a QR code. */

/** An array for a key that occurs more than once, `undefined` for a key without "=". */
export type QueryValue = string | readonly string[] | undefined;
export type QueryDictionary = ReadonlyMap<string, QueryValue>;

export type ParsedUrl = { readonly url: string; readonly query: QueryDictionary };

export function parseUrl(address: string | null | undefined): ParsedUrl | undefined {
  if (!address) return undefined;
  const [url = address, query = ''] = splitOnce(address, '?');
  return { url, query: parseQuery(query) };
}

function parseQuery(query: string): QueryDictionary {
  const found = new Map<string, string[]>();
  for (const piece of query.split('&').filter(Boolean)) {
    const [name = '', value] = splitOnce(piece, '=').map(decode);
    const values = found.get(name) ?? [];
    if (value !== undefined) values.push(value);
    found.set(name, values);
  }
  return new Map([...found].map(([name, values]) => [name, values.length > 1 ? values : values[0]]));
}

function splitOnce(value: string, separator: string): string[] {
  const index = value.indexOf(separator);
  return index < 0 ? [value] : [value.slice(0, index), value.slice(index + 1)];
}

/** Returns a malformed value as it is: it must not break the other values or start-up. */
function decode(value: string): string {
  const withSpaces = value.replaceAll('+', ' ');
  try {
    return decodeURIComponent(withSpaces);
  } catch {
    return withSpaces;
  }
}
