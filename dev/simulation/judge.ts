/** What must be true when everything works again and everybody has waited long enough. */
import type { IFullList } from '~/sdk/model/lists';
import { people } from '../services/people';
import type { StoredList } from '../services/world';
import type { SimulatedDevice } from './device';
import { allowedValues, FIELDS, fieldOf, isInClearedList, isOpenToPutBacks, type Ledger, type Thing } from './ledger';
import type { SimulatedServices } from './services';

/** Known prices, counted apart. */
export type Counts = {
  /** Made twice, after an answer that nobody heard. */
  doubles: number;
  /** Values that a whole item of the first interface put back. */
  putBacks: number;
  /** Changes that ended with another customer's sign-in. */
  dropped: number;
  /** Things touched on a phone that was killed with its storage full for long. */
  setBacks: number;
};
export type Findings = { readonly failures: string[]; readonly counts: Counts };

type History = {
  services: SimulatedServices;
  ledger: Ledger;
  devices: readonly SimulatedDevice[];
  troubles: readonly string[];
};

const LOST = 'is lost';

export function judge(history: History): Findings {
  const failures = [...history.troubles];
  const counts: Counts = { doubles: 0, putBacks: 0, dropped: 0, setBacks: 0 };
  for (const device of history.devices) failures.push(...judgeDevice(history, device));
  for (const thing of history.ledger.things) {
    const told = thing.deeds.map(({ device, kind, value = '', fate }) => `${device} ${kind} ${value}: ${fate}`);
    const found = judgeThing(history, thing, counts);
    if (thing.timesMade > 1) found.push(`was made ${thing.timesMade} times`);
    if (found.length > 0 && !found.includes(LOST) && isOutOfSight(history, thing)) counts.doubles += 1;
    else failures.push(...found.map((failure) => `${failure} (${told.join('; ')})`));
  }
  return { failures, counts };
}

function judgeDevice({ services }: History, { phone, name, pending, person, service }: SimulatedDevice): string[] {
  if (!phone) return [`${name}: not running`];
  const failures: string[] = [];
  const { list, activityQueue } = phone.store.getState();
  const queued = activityQueue.queue.map(({ className }) => className);
  if (queued.length > 0) failures.push(`${name}: still queued: ${queued.join(', ')}`);
  if (pending > 0) failures.push(`${name}: ${pending} callers still wait`);
  const { customerId = '' } = people.find(({ directedId }) => directedId === person?.directedId) ?? {};
  for (const stored of Object.values(services.world.lists)) {
    const isJoined = service === 'v1' && stored.collaboratorIds.includes(customerId);
    if (stored.customerId !== customerId && !isJoined) continue;
    const shown = list.allLists.get(stored.listId);
    const texts = [shown ? shownAsText(shown) : 'nothing', storedAsText(stored)];
    if (texts[0] !== texts[1]) failures.push(`${name}: shows ${texts.join('\n    and the service has ')}`);
  }
  return failures;
}

const shownAsText = ({ listInfo, listItems }: IFullList) =>
  [listInfo.listName, ...listItems.map((item) => FIELDS.map((field) => item[field] ?? '').join('/')).sort()].join(
    ' | ',
  );
const storedAsText = ({ listName, items }: StoredList) =>
  [
    listName,
    ...Object.values(items)
      .map((item) => FIELDS.map((field) => fieldOf(item, field) ?? '').join('/'))
      .sort(),
  ].join(' | ');

const isTouchedBy = ({ deeds }: Thing, { name }: SimulatedDevice) => deeds.some(({ device }) => device === name);

/**
 * The service has made it, nobody heard, and its maker could not find it again: somebody else had changed it first, its list
 * was to be deleted, or the phone had forgotten which rows it knew. What came after, a deletion too, went to a second one,
 * or to none.
 */
function isOutOfSight({ ledger, devices }: History, thing: Thing): boolean {
  const { deeds, listName, timesMade, timesUnheard } = thing;
  const touching = devices.filter((device) => isTouchedBy(thing, device));
  if (touching.some((device) => device.hasFallenBack)) return true;
  if (timesUnheard === 0 || timesMade > timesUnheard + 1) return false;
  if (timesMade === 1 && !deeds.some(({ kind }) => kind === 'delete')) return false;
  return (
    new Set(deeds.map(({ device }) => device)).size > 1 ||
    touching.some((device) => device.hasForgotten) ||
    (ledger.thingOf(listName)?.deeds.some(({ kind }) => kind === 'delete') ?? false)
  );
}

function judgeThing({ services, ledger, devices }: History, thing: Thing, counts: Counts): string[] {
  const { deeds, listName } = thing;
  counts.dropped += deeds.filter(({ fate }) => fate === 'dropped').length;
  if (devices.some((device) => device.hasFallenBack && isTouchedBy(thing, device))) {
    counts.setBacks += 1;
    return [];
  }
  const flickers = deeds.flatMap(({ device, fate, flicker }) =>
    flicker && fate === 'kept' ? `${device}: ${flicker}` : [],
  );
  const lists = Object.values(services.world.lists);
  if (!listName) {
    return [
      ...flickers,
      ...judgePresence(
        thing,
        lists.filter((list) => ledger.thingOf(list.listName) === thing),
      ),
    ];
  }
  const home = ledger.thingOf(listName);
  if (home && isPerhapsGone(home)) return flickers;
  const items = lists
    .flatMap((list) => Object.values(list.items))
    .filter((item) => ledger.thingOf(item.name) === thing);
  const isCleared = isInClearedList(ledger, thing);
  const wrong = items.flatMap((item) =>
    FIELDS.flatMap((field) => {
      const allowed = allowedValues(thing, field);
      if (allowed.has(fieldOf(item, field)) || (field === 'completed' && isCleared)) return [];
      return `${field} is ${fieldOf(item, field)}, not ${[...allowed].join(' or ')}`;
    }),
  );
  const isPutBack = wrong.length > 0 && isOpenToPutBacks(ledger, thing);
  if (isPutBack) counts.putBacks += 1;
  return [...flickers, ...judgePresence(thing, items), ...(isPutBack ? [] : wrong)];
}

/** Whoever deletes a list, or fails to make it, takes along what is in it. */
const isPerhapsGone = ({ deeds }: Thing): boolean =>
  deeds.some(({ kind, fate }) => (kind === 'delete' ? fate !== 'refused' : kind === 'create' && fate !== 'kept'));

function judgePresence({ deeds }: Thing, found: readonly unknown[]): string[] {
  const deletions = deeds.filter(({ kind, fate }) => kind === 'delete' && fate !== 'refused');
  if (found.length > 1) return ['stands twice'];
  if (found.length === 1 && deletions.some(({ fate }) => fate === 'kept')) return ['was not deleted'];
  return found.length === 0 && deeds[0]?.fate === 'kept' && deletions.length === 0 ? [LOST] : [];
}
