import { handle } from './handle';
import { bodyText, queryOf } from './http';
import { ann, type Person, sam } from './people';
import type { StoredItem, World } from './world';
import { worlds } from './worlds';

const API = 'http://home/norrashoppinglists/api/';

/** Sends "GET getlistitems" or "POST v2/lists/L1/items/fetch?limit=50" and tells what came over the wire. */
export type TestClient = (route: string, body?: unknown, headers?: Readonly<Record<string, string>>) => Reply;
export type Reply = { status: number; body: unknown };

/** Two customers with a phone each and a service that they share, for tests. Its clock stands until a test moves it. */
export function createTestClients(worldName: keyof typeof worlds = 'empty') {
  const clock = { time: Date.UTC(2026, 0, 15, 9, 41) };
  let ids = 0;
  const dependencies = { now: () => clock.time, newId: () => `id-${++ids}` };
  const world = worlds[worldName](dependencies);

  const createClient =
    ({ accessToken }: Person): TestClient =>
    (route, body, headers) => {
      const [method = '', address] = route.split(' ');
      const { pathname: path, searchParams } = new URL(API + address);
      const allHeaders = { 'x-crv-access-token': accessToken, ...headers };
      const response = handle(
        world,
        { method, path, query: queryOf(searchParams), headers: allHeaders, body },
        dependencies,
      );
      const text = bodyText(response);
      const isJson = response.headers['content-type'] === 'application/json' && text !== '';
      return { status: response.status, body: isJson ? JSON.parse(text) : text };
    };

  return { world, clock, ann: createClient(ann), sam: createClient(sam) };
}

export const ANNS_LIST = `${ann.customerId}-shopping-list`;

export function itemNamed(world: World, name: string): StoredItem {
  const item = Object.values(world.lists)
    .flatMap(({ items }) => Object.values(items))
    .find((candidate) => candidate.name === name);
  if (!item) throw new Error(`No list holds ${name}`);
  return item;
}
