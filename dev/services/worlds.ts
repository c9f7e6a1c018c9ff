import type { Dependencies } from './http';
import { groceryWords } from './lists/groceryWords';
import { addItem, changeItem, type ItemChanges } from './lists/items';
import { storeList } from './lists/lists';
import { createPersonMetadata } from './lists/personMetadata';
import { proposals } from './lists/proposals';
import { sendInvitation } from './lists/sharing';
import { pickupPoints, shoppers } from './marketplace/shoppers';
import { ann, friends, mia, noah, type Person, people, sam } from './people';
import { places } from './places';
import { isRecord } from './reading';
import type { StoredList, World } from './world';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Each creates a world whose times are relative to now. */
export const worlds = {
  standard: standardWorld,
  empty: emptyWorld,
  large: largeWorld,
} satisfies Record<string, (dependencies: Dependencies) => World>;

/**
 * Completes a world from a file or a request with the standard one: older files lack the data of newer services, and
 * tests pass only what they need. Returns `undefined` for anything else.
 */
export function completeWorld(given: unknown, dependencies: Dependencies): World | undefined {
  return isPartOfWorld(given) ? { ...worlds.standard(dependencies), ...given } : undefined;
}

/** Checks the outline only: worlds come from developers, who got them from these services. */
const isPartOfWorld = (value: unknown): value is Partial<World> =>
  isRecord(value) &&
  Object.values(value).every(isRecord) &&
  Object.values(value.lists ?? {}).every((list) => isRecord(list) && isRecord(list.items));

/** Each customer has an empty default list. */
function emptyWorld({ now, newId }: Dependencies): World {
  const world: World = {
    customers: {},
    tokens: {},
    people: {},
    profiles: {},
    deviceUsers: {},
    lists: {},
    places: Object.fromEntries(places.map((place) => [place.id, place])),
    shoppers: shoppers(),
    pickupPoints: Object.fromEntries(pickupPoints.map((point) => [point.addressId, point])),
    csrfTokens: {},
    treatments: {},
    remoteSettings: {},
  };
  for (const person of [...people, ...friends]) addCustomer({ world, now: now(), newId }, person);
  return world;
}

function addCustomer(context: Parameters<typeof storeList>[0], person: Person): void {
  const { world } = context;
  const { customerId, givenName: firstName, fullName: name, personId, accessToken } = person;
  const wishLists = [{ listId: `${firstName}-wishes`, listName: 'Wish List', items: [] }];
  world.customers[customerId] = { customerId, name, postalCode: '53703', subscribedPlaceIds: [], wishLists };
  world.tokens[accessToken] = customerId;
  world.people[personId] = firstName;
  world.profiles[customerId] = [{ personId, firstName, defaultActor: true, enrolledInNorra: true }];
  const listId = defaultListId(customerId);
  storeList(context, { listId, customerId, listName: 'Norra Shopping List', isDefault: true });
}

/**
 * Ann's lists in the middle of a week, one of them shared with friends, and two lists of Sam's: the invitation to the
 * picnic is valid, the one to the camping trip has expired.
 */
function standardWorld(dependencies: Dependencies): World {
  const world = emptyWorld({ ...dependencies, now: () => dependencies.now() - 60 * DAY });
  const ago = (age: number) => ({ world, now: dependencies.now() - age, newId: dependencies.newId });
  const addList = (listId: string, listName: string, age: number, { customerId }: Person = ann) =>
    storeList(ago(age), { listId, listName, customerId, isDefault: false });
  const fill = (list: StoredList | undefined, items: readonly PlannedItem[]) =>
    list && fillList(dependencies, list, items);

  const shopping = world.lists[defaultListId(ann.customerId)];
  if (shopping) shopping.proposals = proposals;
  fill(shopping, [
    { name: 'Olive oil', added: 2 * DAY, changed: 2 * HOUR, changes: { completed: true } },
    { name: 'Eggs', added: DAY, changed: 10 * MINUTE, changes: { completed: true } },
    {
      name: 'Plain yoghurt',
      added: DAY,
      changed: 3 * HOUR,
      changes: { name: 'Plain yoghurt, the large tub, or two small ones if the large is sold out' },
    },
    { name: 'Burger buns', added: 2 * HOUR },
    { name: 'Spinach', added: HOUR, by: ann },
    { name: 'Whole milk', added: 20 * MINUTE, by: sam },
    { name: 'Sourdough loaf', added: 5 * MINUTE, by: sam },
  ]);

  const barbecue = addList('sunday-barbecue', 'Sunday barbecue', 5 * DAY);
  barbecue.collaboratorIds = [sam, mia, noah].map(({ customerId }) => customerId);
  sendInvitation(barbecue, 'anns-barbecue', { lastSharedAt: dependencies.now() - 5 * DAY });
  fill(barbecue, [
    ...['Charcoal', 'Firelighters', 'Sausages', 'Chicken thighs', 'Corn on the cob'].map(planned(4 * DAY, ann)),
    ...['Potato salad', 'Barbecue sauce', 'Lemonade', 'Paper plates'].map(planned(3 * DAY)),
    ...['Halloumi', 'Watermelon', 'Ice cubes'].map(planned(2 * DAY, sam)),
  ]);
  fill(addList('pharmacy', 'Pharmacy', 20 * DAY), [{ name: 'Plasters', added: 6 * DAY }]);
  fill(
    addList('holiday-baking', 'Holiday baking', 40 * DAY),
    ['Flour', 'Brown sugar', 'Cinnamon', 'Butter'].map((name) => ({
      name,
      added: 35 * DAY,
      changed: 30 * DAY,
      changes: { completed: true },
    })),
  );

  const picnic = addList('sams-picnic', 'Picnic', 3 * DAY, sam);
  sendInvitation(picnic, 'join-sams-picnic', { lastSharedAt: dependencies.now() - DAY });
  fill(picnic, ['Blanket', 'Strawberries', 'Elderflower cordial'].map(planned(2 * DAY, sam)));
  const camping = addList('sams-camping', 'Camping', 50 * DAY, sam);
  const lastSharedAt = dependencies.now() - 45 * DAY;
  sendInvitation(camping, 'join-sams-camping', { lastSharedAt, effectiveStatus: 'EXPIRED' });
  fill(camping, ['Tent pegs', 'Matches'].map(planned(46 * DAY, sam)));
  return world;
}

/** Ann's default list has 1,000 items. Every tenth is completed. */
function largeWorld(dependencies: Dependencies): World {
  const world = emptyWorld(dependencies);
  const list = world.lists[defaultListId(ann.customerId)];
  const words = Object.values(groceryWords).flatMap((phrases) =>
    phrases.split(/,\s*/).filter((phrase) => phrase !== ''),
  );
  const items = Array.from({ length: 1000 }, (_, index): PlannedItem => {
    const word = words[index % words.length] ?? '';
    const name = word.charAt(0).toUpperCase() + word.slice(1) + (index < words.length ? '' : ', another one');
    const added = (1000 - index) * 10 * MINUTE;
    return index % 10 === 0 ? { name, added, changed: added - MINUTE, changes: { completed: true } } : { name, added };
  });
  if (list) fillList(dependencies, list, items);
  return world;
}

const defaultListId = (customerId: string) => `${customerId}-shopping-list`;

/** Times are milliseconds before now. */
type PlannedItem = { name: string; added: number; by?: Person | undefined; changed?: number; changes?: ItemChanges };

const planned = (added: number, by?: Person) => (name: string) => ({ name, added, by });

function fillList({ now, newId }: Dependencies, list: StoredList, items: readonly PlannedItem[]): void {
  for (const { name, added, by, changed = 0, changes } of items) {
    const addedAt = now() - added;
    const metadata = by && createPersonMetadata(by.personId, by.givenName, addedAt);
    const item = addItem({ now: addedAt, newId }, list, { name, itemType: 'KEYWORD', metadata });
    if (changes) changeItem({ now: now() - changed }, list, item, changes);
  }
}
