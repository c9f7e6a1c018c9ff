/** The minimal work for the same result. The benchmark reports the SDK's times as ratios to this baseline. */
import type { KeyValueStorage } from '~/platform/interfaces';
import type { Fetch } from '~/sdk/http/fetch';
import type { ListItem } from '~/sdk/model/lists';

/** Changes rows in a Map, stores the changes in batches of 100, and returns all of them as the body of one request. */
export async function changeRows(rows: readonly ListItem[], changes: number, storage: KeyValueStorage) {
  const items = new Map(rows.map((item) => [item.id, item]));
  const ids = [...items.keys()];
  const changed = new Map<string, ListItem>();
  for (let change = 0; change < changes; ) {
    const lines: string[] = [];
    for (const end = change + 100; change < end; change++) {
      const old = items.get(ids[change % ids.length] ?? '');
      if (!old) continue;
      const item = { ...old, completed: !old.completed, updatedDateTime: change };
      items.set(item.id, item);
      changed.set(item.id, item);
      lines.push(JSON.stringify(item));
    }
    await storage.set(`change ${change}`, lines.join('\n'));
  }
  return JSON.stringify([...changed.values()]);
}

/** Sends the requests one after another and reads their responses. */
export async function sendSequentially(
  fetch: Fetch,
  requests: readonly { url: string; options: Parameters<Fetch>[1] }[],
) {
  for (const { url, options } of requests) {
    const body = options.body === undefined ? undefined : JSON.stringify(JSON.parse(options.body));
    const response = await fetch(url, { ...options, ...(body !== undefined && { body }) });
    const text = await response.text();
    if (text.startsWith('{')) JSON.parse(text);
  }
}
