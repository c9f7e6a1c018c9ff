/** In-memory storage and services that respond at once, so that the benchmark measures only the work itself. */
import type { KeyValueStorage } from '~/platform/interfaces';
import type { Fetch } from '~/sdk/http/fetch';
import { handle } from '../dev/services/handle';
import { bodyText, text } from '../dev/services/http';
import { addItem } from '../dev/services/lists/items';
import { ANNS_LIST } from '../dev/services/testClients';
import { worlds } from '../dev/services/worlds';
import { asResponse, isSink, readRequest } from '../dev/simulation/services';

export function createMockStorage() {
  const values = new Map<string, string>();
  const written = { bytes: 0 };
  const storage: KeyValueStorage = {
    get: async (key) => values.get(key),
    keys: async () => [...values.keys()],
    remove: async (key) => void values.delete(key),
    set: async (key, value) => {
      values.set(key, value);
      written.bytes += value.length;
    },
  };
  return { storage, written };
}

/** A list service that responds at once, and the requests that it got. Analytics requests are left out. */
export function createMockService(itemCount: number) {
  let ids = 0;
  const dependencies = { now: () => 1_750_000_000_000, newId: () => `id-${++ids}` };
  const world = worlds.empty(dependencies);
  const list = world.lists[ANNS_LIST];
  if (!list) throw new Error('Ann has no list');
  for (let index = 0; index < itemCount; index++) {
    addItem({ now: dependencies.now(), newId: dependencies.newId }, list, {
      name: `Item ${index}`,
      itemType: 'KEYWORD',
    });
  }
  const requests: { url: string; options: Parameters<Fetch>[1] }[] = [];
  const fetch: Fetch = async (url, options) => {
    const request = readRequest(url, options);
    if (isSink(request)) return asResponse(text('OK'), 'OK');
    requests.push({ url, options });
    const response = handle(world, request, dependencies);
    return asResponse(response, bodyText(response));
  };
  return { fetch, requests };
}
