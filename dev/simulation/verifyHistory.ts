/** Checks a history at its end, when all failures are over and every device has had time to sync. */
import type { IFullList } from '~/sdk/model/lists';
import { people } from '../services/people';
import type { StoredList } from '../services/world';
import type { SimulatedDevice } from './device';
import { allowedValues, canBeOverwritten, type Entity, FIELDS, fieldOf, isInClearedList, type Ledger } from './ledger';
import type { SimulatedServices } from './services';

/** Known limitations, which are counted and not reported as faults. */
export const limitations = {
  duplicates: 'items and lists created twice, because the first response was lost',
  overwrites: "items of which one device has reverted another one's change through the v1 API",
  dropped: 'changes dropped because another customer signed in',
  lostWrites: 'items and lists changed on a device that was killed after its storage had been full for long',
} as const;
export type Counts = Record<keyof typeof limitations, number>;
export type Findings = { readonly failures: string[]; readonly counts: Counts };

type History = {
  services: SimulatedServices;
  ledger: Ledger;
  devices: readonly SimulatedDevice[];
  problems: readonly string[];
};

const LOST = 'is lost';

export function verifyHistory(history: History): Findings {
  const failures = [...history.problems];
  const counts: Counts = { duplicates: 0, overwrites: 0, dropped: 0, lostWrites: 0 };
  for (const device of history.devices) failures.push(...verifyDevice(history, device));
  for (const entity of history.ledger.entities) {
    const changes = entity.entries.map(
      ({ device, kind, value = '', outcome }) => `${device} ${kind} ${value}: ${outcome}`,
    );
    const found = verifyEntity(history, entity, counts);
    if (entity.timesCreated > 1) found.push(`was created ${entity.timesCreated} times`);
    const isDuplicate = found.length > 0 && !found.includes(LOST) && isExpectedDuplicate(history, entity);
    if (isDuplicate) counts.duplicates += 1;
    const all = [...(isDuplicate ? [] : found), ...findUnfoundedRejections(history, entity)];
    failures.push(...all.map((failure) => `${failure} (${changes.join('; ')})`));
  }
  return { failures, counts };
}

function verifyDevice({ services }: History, { phone, name, pending, person, service }: SimulatedDevice): string[] {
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
    const [onScreen, atService] = [shown ? describeShown(shown) : 'nothing', describeStored(stored)];
    if (onScreen !== atService) failures.push(`${name}: shows ${onScreen}\n    and the service has ${atService}`);
  }
  return failures;
}

const describeShown = ({ listInfo, listItems }: IFullList) =>
  [listInfo.listName, ...listItems.map((item) => FIELDS.map((field) => item[field] ?? '').join('/')).sort()].join(
    ' | ',
  );
const describeStored = ({ listName, items }: StoredList) =>
  [
    listName,
    ...Object.values(items)
      .map((item) => FIELDS.map((field) => fieldOf(item, field) ?? '').join('/'))
      .sort(),
  ].join(' | ');

const isTouchedBy = ({ entries }: Entity, { name }: SimulatedDevice) => entries.some(({ device }) => device === name);

/**
 * Whether a lost response explains an extra item at the service. The device didn't recognize the item as its own:
 * another device had changed or cleared it first, its list was to be deleted, or the device had discarded its state. So
 * the device created it again, and its later changes, even a deletion, never reached the first one.
 */
function isExpectedDuplicate({ ledger, devices }: History, entity: Entity): boolean {
  const { entries, listName, timesCreated, timesResponseLost } = entity;
  const touching = devices.filter((device) => isTouchedBy(entity, device));
  if (touching.some((device) => device.hasLostWrites)) return true;
  if (timesResponseLost === 0 || timesCreated > timesResponseLost + 1) return false;
  if (timesCreated === 1 && !entries.some(({ kind }) => kind === 'delete')) return false;
  return (
    new Set(entries.map(({ device }) => device)).size > 1 ||
    isInClearedList(ledger, entity) ||
    touching.some((device) => device.hasDiscardedState) ||
    (ledger.findEntity(listName)?.entries.some(({ kind }) => kind === 'delete') ?? false)
  );
}

function verifyEntity({ services, ledger, devices }: History, entity: Entity, counts: Counts): string[] {
  const { entries, listName } = entity;
  counts.dropped += entries.filter(({ outcome }) => outcome === 'dropped').length;
  if (devices.some((device) => device.hasLostWrites && isTouchedBy(entity, device))) {
    counts.lostWrites += 1;
    return [];
  }
  const flickers = entries.flatMap(({ device, outcome, flicker }) =>
    flicker && outcome === 'accepted' ? `${device}: ${flicker}` : [],
  );
  const lists = Object.values(services.world.lists);
  if (!listName) {
    return [
      ...flickers,
      ...verifyPresence(
        entity,
        lists.filter((list) => ledger.findEntity(list.listName) === entity),
      ),
    ];
  }
  const home = ledger.findEntity(listName);
  if (home && isPossiblyDeleted(home)) return flickers;
  const items = lists
    .flatMap((list) => Object.values(list.items))
    .filter((item) => ledger.findEntity(item.name) === entity);
  const isCleared = isInClearedList(ledger, entity);
  const wrong = items.flatMap((item) =>
    FIELDS.flatMap((field) => {
      const allowed = allowedValues(entity, field);
      if (allowed.has(fieldOf(item, field)) || (field === 'completed' && isCleared)) return [];
      return `${field} is ${fieldOf(item, field)}, not ${[...allowed].join(' or ')}`;
    }),
  );
  const isOverwrite = wrong.length > 0 && canBeOverwritten(ledger, entity);
  if (isOverwrite) counts.overwrites += 1;
  return [...flickers, ...verifyPresence(entity, items), ...(isOverwrite ? [] : wrong)];
}

/**
 * Returns changes that the queue rejected on its own. A change may fail only if the service has rejected it or its
 * list, if either was deleted, or if the host failed. A device knows of its own deletion, unless it lost that write.
 */
function findUnfoundedRejections({ ledger, devices }: History, entity: Entity): string[] {
  const related = [entity, ledger.findEntity(entity.listName)];
  return entity.entries.flatMap(({ device, kind, outcome }) => {
    if (outcome !== 'rejected' && outcome !== 'reported') return [];
    const { hasHostFailed = false, hasLostWrites = false } = devices.find(({ name }) => name === device) ?? {};
    const isRejected = related.some((each) => each?.rejectedDevices.has(device));
    const isDeleted = related.some((each) =>
      each?.entries.some((entry) => entry.kind === 'delete' && (entry.device !== device || hasLostWrites)),
    );
    return hasHostFailed || isRejected || isDeleted ? [] : `${device}: ${kind} was ${outcome} without a reason`;
  });
}

/** A list may be missing, with all its items, if it was deleted or its creation failed. */
const isPossiblyDeleted = ({ entries }: Entity): boolean =>
  entries.some(({ kind, outcome }) =>
    kind === 'delete' ? outcome !== 'rejected' : kind === 'create' && outcome !== 'accepted',
  );

function verifyPresence({ entries }: Entity, found: readonly unknown[]): string[] {
  const deletions = entries.filter(({ kind, outcome }) => kind === 'delete' && outcome !== 'rejected');
  if (found.length > 1) return ['exists twice'];
  if (found.length === 1 && deletions.some(({ outcome }) => outcome === 'accepted')) return ['was not deleted'];
  return found.length === 0 && entries[0]?.outcome === 'accepted' && deletions.length === 0 ? [LOST] : [];
}
