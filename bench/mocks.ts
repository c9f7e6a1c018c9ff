/** In-memory storage and services that respond at once, so that the benchmark measures only the work itself. */
import type { KeyValueStorage } from '~/platform/interfaces';
import type { Fetch } from '~/sdk/http/fetch';
import { handle } from '../dev/services/handle';
import { bodyText, queryOf, type ServiceRequest } from '../dev/services/http';
import { addItem } from '../dev/services/lists/items';
import { worlds } from '../dev/services/worlds';
import { isSink } from '../dev/simulation/services';

export const LIST_ID = 'A1ANN-shopping-list';

export function createMockStorage() {
  const values = new Map<string, string>();
  const written = { bytes: 0, calls: 0 };
  const storage: KeyValueStorage = {
    get: async (key) => values.get(key),
    keys: async () => [...values.keys()],
    remove: async (key) => void values.delete(key),
    set: async (key, value) => {
      values.set(key, value);
      written.bytes += value.length;
      written.calls += 1;
    },
  };
  return { storage, written };
}

/** A list service that responds at once, and the requests that it got. Analytics requests are left out. */
export function createMockService(itemCount: number) {
  let ids = 0;
  const dependencies = { now: () => 1_750_000_000_000, newId: () => `id-${++ids}` };
  const world = worlds.empty(dependencies);
  const list = world.lists[LIST_ID];
  if (!list) throw new Error('Ann has no list');
  for (let index = 0; index < itemCount; index++) {
    addItem({ now: dependencies.now(), newId: dependencies.newId }, list, {
      name: `Item ${index}`,
      itemType: 'KEYWORD',
    });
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
