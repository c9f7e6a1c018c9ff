import { handle } from './handle';
import { bodyText, queryOf } from './http';
import { ann, type Person, sam } from './people';
import type { StoredItem, World } from './world';
import { worlds } from './worlds';

const API = 'http://home/norrashoppinglists/api/';

/** Sends a request such as "POST v2/lists/L1/items/fetch?limit=50", and returns the response with its JSON parsed. */
export type TestClient = (route: string, body?: unknown, headers?: Readonly<Record<string, string>>) => Reply;
export type Reply = { status: number; body: unknown };

/** Ann's and Sam's clients for the same services. The clock stands still until a test changes `clock.time`. */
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
      const sent = bodyText(response);
      const isJson = response.headers['content-type'] === 'application/json' && sent !== '';
      return { status: response.status, body: isJson ? JSON.parse(sent) : sent };
    };

  return { world, clock, ann: createClient(ann), sam: createClient(sam) };
}

export const ANNS_LIST = `${ann.customerId}-shopping-list`;

export function itemNamed(world: World, name: string): StoredItem {
  const item = Object.values(world.lists)
    .flatMap(({ items }) => Object.values(items))
    .find((candidate) => candidate.name === name);
  if (!item) throw new Error(`No list contains ${name}`);
  return item;
}
