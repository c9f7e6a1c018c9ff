/** A phone in memory for measurements: nothing in it takes time but the work itself. */
import type { KeyValueStorage } from '~/platform/ports';
import type { Fetch } from '~/sdk/http/fetch';
import { handle } from '../dev/services/handle';
import { addItem } from '../dev/services/lists/items';
import { bodyText, queryOf, type ServiceRequest } from '../dev/services/wire';
import { worlds } from '../dev/services/worlds';
import { isSink } from '../dev/simulation/services';

export const LIST_ID = 'A1ANN-shopping-list';

export function createStorage() {
  const texts = new Map<string, string>();
  const counted = { bytes: 0, calls: 0 };
  const storage: KeyValueStorage = {
    get: async (key) => texts.get(key),
    keys: async () => [...texts.keys()],
    remove: async (key) => void texts.delete(key),
    set: async (key, text) => {
      texts.set(key, text);
      counted.bytes += text.length;
      counted.calls += 1;
    },
  };
  return { storage, texts, counted };
}

/** The list service, which answers at once, and what it was asked. */
export function createService(itemCount: number) {
  let ids = 0;
  const surroundings = { now: () => 1_750_000_000_000, newId: () => `id-${++ids}` };
  const world = worlds.empty(surroundings);
  const list = world.lists[LIST_ID];
  if (!list) throw new Error('Ann has no list');
  for (let at = 0; at < itemCount; at++) {
    addItem({ now: surroundings.now(), newId: surroundings.newId }, list, { name: `Item ${at}`, itemType: 'KEYWORD' });
  }
  const requests: { url: string; options: Parameters<Fetch>[1] }[] = [];
  const fetch: Fetch = async (url, options) => {
    const { pathname, searchParams } = new URL(url);
    const headers = Object.fromEntries(
      Object.entries(options.headers).map(([name, value]) => [name.toLowerCase(), value]),
    );
    const body = options.body === undefined ? undefined : JSON.parse(options.body);
    const request: ServiceRequest = {
      method: options.method,
      path: pathname,
      query: queryOf(searchParams),
      headers,
      body,
    };
    const answer = isSink(request) ? { status: 200, headers: {}, body: 'OK' } : handle(world, request, surroundings);
    if (!isSink(request)) requests.push({ url, options });
    const text = bodyText(answer);
    return {
      ok: answer.status < 300,
      status: answer.status,
      headers: { get: (name) => answer.headers[name.toLowerCase()] ?? null },
      text: async () => text,
    };
  };
  return { world, fetch, requests };
}
