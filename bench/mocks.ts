/** A phone in memory for measurements: nothing in it takes time but the work itself. */
import type { KeyValueStorage } from '~/platform/interfaces';
import type { Fetch } from '~/sdk/http/fetch';
import { handle } from '../dev/services/handle';
import { bodyText, queryOf, type ServiceRequest } from '../dev/services/http';
import { addItem } from '../dev/services/lists/items';
import { worlds } from '../dev/services/worlds';
import { isSink } from '../dev/simulation/services';

export const LIST_ID = 'A1ANN-shopping-list';

export function createMockStorage() {
  const texts = new Map<string, string>();
  const written = { bytes: 0, calls: 0 };
  const storage: KeyValueStorage = {
    get: async (key) => texts.get(key),
    keys: async () => [...texts.keys()],
    remove: async (key) => void texts.delete(key),
    set: async (key, text) => {
      texts.set(key, text);
      written.bytes += text.length;
      written.calls += 1;
    },
  };
  return { storage, texts, written };
}

/** The list service, which answers at once, and what it was asked. */
export function createMockService(itemCount: number) {
  let ids = 0;
  const dependencies = { now: () => 1_750_000_000_000, newId: () => `id-${++ids}` };
  const world = worlds.empty(dependencies);
  const list = world.lists[LIST_ID];
  if (!list) throw new Error('Ann has no list');
  for (let at = 0; at < itemCount; at++) {
    addItem({ now: dependencies.now(), newId: dependencies.newId }, list, { name: `Item ${at}`, itemType: 'KEYWORD' });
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
    const response = isSink(request) ? { status: 200, headers: {}, body: 'OK' } : handle(world, request, dependencies);
    if (!isSink(request)) requests.push({ url, options });
    const text = bodyText(response);
    return {
      ok: response.status < 300,
      status: response.status,
      headers: { get: (name) => response.headers[name.toLowerCase()] ?? null },
      text: async () => text,
    };
  };
  return { world, fetch, requests };
}
