/** What must be true when everything works again and everybody has waited long enough. */
import type { IFullList } from '~/sdk/model/lists';
import { people } from '../services/people';
import type { StoredItem, StoredList } from '../services/world';
import type { SimulatedDevice } from './device';
import { allowedValues, FIELDS, type Field, isOpenToPutBacks, type Ledger, type Thing } from './ledger';
import type { SimulatedServices } from './services';

export type Findings = {
  readonly seed: number;
  readonly failures: string[];
  /** Known prices, counted apart. */
  readonly counts: Counts;
};

export type Counts = {
  /** Items made twice after a lost answer. */
  doubles: number;
  /** Values that a whole item of the first interface put back. */
  putBacks: number;
  /** Changes that ended with a customer's sign-in. */
  dropped: number;
  /** Things that a phone with full storage, killed, has set back. */
  setBacks: number;
};

type History = {
  services: SimulatedServices;
  ledger: Ledger;
  devices: readonly SimulatedDevice[];
  troubles: { lostAnswers: number; foreignTokens: readonly string[] };
};

export function judge(seed: number, history: History): Findings {
  const findings: Findings = { seed, failures: [], counts: { doubles: 0, putBacks: 0, dropped: 0, setBacks: 0 } };
  const { failures } = findings;
  for (const foreign of history.troubles.foreignTokens) failures.push(`went out for another customer: ${foreign}`);
  for (const device of history.devices) judgeDevice(history, device, failures);
  for (const thing of history.ledger.things) judgeThing(history, thing, findings);
  return findings;
}

function judgeDevice({ services }: History, device: SimulatedDevice, failures: string[]) {
  const { phone, name, pending, person } = device;
  if (!phone) return void failures.push(`${name}: not running`);
  const { queue } = phone.store.getState().activityQueue;
  if (queue.length > 0) failures.push(`${name}: still queued: ${queue.map(({ className }) => className).join(', ')}`);
  if (pending > 0) failures.push(`${name}: ${pending} callers still wait`);
  const customerId = people.find(({ directedId }) => directedId === person?.directedId)?.customerId;
  for (const list of Object.values(services.world.lists)) {
    const isSeen =
      list.customerId === customerId || (device.service === 'v1' && list.collaboratorIds.includes(customerId ?? ''));
    const shown = phone.store.getState().list.allLists.get(list.listId);
    if (!isSeen) continue;
    if (!shown) failures.push(`${name}: does not show ${list.listName}`);
    else if (asText(shown) !== storedAsText(list)) {
      failures.push(`${name}: shows ${asText(shown)}\n    and the service has ${storedAsText(list)}`);
    }
  }
}

const asText = ({ listInfo, listItems }: IFullList) =>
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

const fieldOf = (item: StoredItem, field: Field) => (field === 'value' ? item.name : item[field]);

function judgeThing({ services, ledger, devices, troubles }: History, thing: Thing, { failures, counts }: Findings) {
  const { deeds, listName } = thing;
  const name = String(deeds[0]?.value);
  for (const deed of deeds) {
    if (deed.fate === 'dropped') counts.dropped += 1;
    if (deed.flicker && deed.fate === 'kept') failures.push(`${deed.device}: ${deed.flicker}`);
  }
  if (
    devices.some(({ hasFallenBack, name: device }) => hasFallenBack && deeds.some((deed) => deed.device === device))
  ) {
    counts.setBacks += 1;
    return;
  }
  const lists = Object.values(services.world.lists);
  if (!listName)
    return judgeList(
      thing,
      lists.filter((list) => ledger.thingOf(list.listName) === thing),
      failures,
    );
  const home = ledger.thingOf(listName);
  // Whoever deletes a list, or fails to make it, takes what is in it along.
  const isHomeSafe =
    !home || home.deeds.every(({ kind, fate }) => kind !== 'delete' && (kind !== 'create' || fate === 'kept'));
  if (!isHomeSafe) return;
  const found = lists
    .flatMap(({ items }) => Object.values(items))
    .filter((item) => ledger.thingOf(item.name) === thing);
  const [creation] = deeds;
  const deletions = deeds.filter(({ kind, fate }) => kind === 'delete' && fate !== 'refused');
  const history = deeds.map(({ device, kind, value, fate }) => `${device} ${kind} ${value ?? ''}: ${fate}`).join('; ');
  if (found.length > 1) {
    counts.doubles += 1;
    if (troubles.lostAnswers === 0) failures.push(`${name} stands twice (${history})`);
    return;
  }
  const [item] = found;
  if (!item) {
    if (creation?.fate === 'kept' && deletions.length === 0) failures.push(`${name} is lost (${history})`);
    return;
  }
  if (deletions.some(({ fate }) => fate === 'kept')) return void failures.push(`${name} was not deleted (${history})`);
  const isCleared = home?.deeds.some(({ kind }) => kind === 'completed');
  for (const field of FIELDS) {
    const allowed = allowedValues(thing, field);
    if (allowed.has(fieldOf(item, field)) || (field === 'completed' && isCleared)) continue;
    if (isOpenToPutBacks(ledger, thing)) counts.putBacks += 1;
    else failures.push(`${field} of ${name} is ${fieldOf(item, field)}, not ${[...allowed]} (${history})`);
  }
}

function judgeList({ deeds }: Thing, found: readonly StoredList[], failures: string[]) {
  const [creation] = deeds;
  const name = String(creation?.value);
  const history = deeds.map(({ device, kind, value, fate }) => `${device} ${kind} ${value ?? ''}: ${fate}`).join('; ');
  const isDeleted = deeds.some(({ kind, fate }) => kind === 'delete' && fate === 'kept');
  const mayBeDeleted = deeds.some(({ kind, fate }) => kind === 'delete' && fate !== 'refused');
  if (found.length > 1) failures.push(`list ${name} stands twice (${history})`);
  else if (found.length === 0 && creation?.fate === 'kept' && !mayBeDeleted)
    failures.push(`list ${name} is lost (${history})`);
  else if (found.length > 0 && isDeleted) failures.push(`list ${name} was not deleted (${history})`);
}
