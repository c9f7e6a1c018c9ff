import { handle } from './handle';
import { ann, type Person, sam } from './people';
import { bodyText, queryOf } from './wire';
import type { StoredItem, World } from './world';
import { worlds } from './worlds';

const API = 'http://home/norrashoppinglists/api/';

/** Sends "GET getlistitems" or "POST v2/lists/L1/items/fetch?limit=50" and tells what came over the wire. */
export type Phone = (route: string, body?: unknown, headers?: Readonly<Record<string, string>>) => Reply;
export type Reply = { status: number; body: unknown };

/** Two customers with a phone each and a service that they share, for tests. Its clock stands until a test moves it. */
export function createHousehold(worldName: keyof typeof worlds = 'empty') {
  const clock = { time: Date.UTC(2026, 0, 15, 9, 41) };
  let ids = 0;
  const surroundings = { now: () => clock.time, newId: () => `id-${++ids}` };
  const world = worlds[worldName](surroundings);

  const phoneOf =
    ({ accessToken }: Person): Phone =>
    (route, body, headers) => {
      const [method = '', address] = route.split(' ');
      const { pathname: path, searchParams } = new URL(API + address);
      const allHeaders = { 'x-crv-access-token': accessToken, ...headers };
      const answer = handle(
        world,
        { method, path, query: queryOf(searchParams), headers: allHeaders, body },
        surroundings,
      );
      const text = bodyText(answer);
      const isJson = answer.headers['content-type'] === 'application/json' && text !== '';
      return { status: answer.status, body: isJson ? JSON.parse(text) : text };
    };

  return { world, clock, ann: phoneOf(ann), sam: phoneOf(sam) };
}

export const ANNS_LIST = `${ann.customerId}-shopping-list`;

export function itemNamed(world: World, name: string): StoredItem {
  const item = Object.values(world.lists)
    .flatMap(({ items }) => Object.values(items))
    .find((candidate) => candidate.name === name);
  if (!item) throw new Error(`No list holds ${name}`);
  return item;
}
