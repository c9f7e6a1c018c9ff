/**
 * What customers did, and what must have become of it. Every name and every amount is used once, so that the service's
 * content tells by itself whose change each value is.
 */
import type { ListItem } from '~/sdk/model/lists';
import type { StoredItem } from '../services/world';
import type { Edit } from './changes';

export type Field = 'value' | 'completed' | 'quantity' | 'note';
export const FIELDS: readonly Field[] = ['value', 'completed', 'quantity', 'note'];

export const fieldOf = (item: StoredItem, field: Field) => (field === 'value' ? item.name : item[field]);

/**
 * `accepted`: the caller heard that it is carried out or kept, or that there was no network, in which case it waits too.
 * `rejected`: the caller heard that it is not. The others may stand or not. `open`: nobody has heard; `reported`: told
 * later, for all changes of the thing together; `dropped`: another customer signed in.
 */
export type Outcome = 'open' | 'accepted' | 'rejected' | 'reported' | 'dropped';

export type LedgerEntry = {
  readonly device: string;
  readonly customer: string | undefined;
  readonly kind: 'create' | 'delete' | Field;
  readonly value?: unknown;
  outcome: Outcome;
  /** The screen showed something older although the change was kept. */
  flicker?: string;
};

export type Entity = {
  readonly entries: LedgerEntry[];
  /** Where an item was made; empty for a list. */
  readonly listName: string;
  /** How often the service was brought to make it. */
  timesCreated: number;
  /** How often nobody heard of that: the answer got lost, came too late or found the app killed. */
  timesResponseLost: number;
  /** Names of the devices whose change of it the service has rejected. */
  readonly rejectedDevices: Set<string>;
};

export const NO_DEVICE = 'the world';

export class Ledger {
  /** Some device speaks the first interface, which stores whole items: a change may put back what others have changed. */
  hasWholeItemWrites = false;
  /** Items and lists. */
  readonly entities = new Set<Entity>();
  /** Under every name that it has had, and under the service's id. */
  private readonly byName = new Map<string, Entity>();
  private count = 0;

  newName = (kind: string) => `${kind} ${++this.count}`;
  newAmount = () => 1 + ++this.count;

  findEntity(nameOrId: string): Entity | undefined {
    return this.byName.get(nameOrId);
  }

  /** The service's id for the thing of this name. */
  registerId(name: string, id: string) {
    const entity = this.findEntity(name);
    if (entity) this.byName.set(id, entity);
  }

  create(device: string, customer: string | undefined, name: string, listName: string): LedgerEntry {
    const entity: Entity = { entries: [], listName, timesCreated: 0, timesResponseLost: 0, rejectedDevices: new Set() };
    this.entities.add(entity);
    this.byName.set(name, entity);
    return this.add(entity, { device, customer, kind: 'create', value: name, outcome: 'open' });
  }

  createList(device: string, customer: string | undefined, name: string): LedgerEntry {
    return this.create(device, customer, name, '');
  }

  /** One more deed on a thing that is known by this name, and perhaps by a new one from now on. */
  note(
    device: string,
    customer: string | undefined,
    kind: LedgerEntry['kind'],
    name: string,
    value?: unknown,
  ): LedgerEntry[] {
    const entity = this.findEntity(name);
    if (!entity) return [];
    if (kind === 'value') this.byName.set(String(value), entity);
    return [this.add(entity, { device, customer, kind, value, outcome: 'open' })];
  }

  edit(device: string, customer: string | undefined, item: ListItem, changes: Edit): LedgerEntry[] {
    return FIELDS.filter((field) => changes[field] !== undefined).flatMap((field) =>
      this.note(device, customer, field, item.value, changes[field]),
    );
  }

  /** A device has heard, without anybody waiting, that its changes of this thing came to nothing. */
  close(entity: Entity, device: string, outcome: 'reported' | 'dropped') {
    for (const entry of entity.entries)
      if (entry.device === device && entry.outcome !== 'rejected') entry.outcome = outcome;
  }

  private add(entity: Entity, entry: LedgerEntry): LedgerEntry {
    entity.entries.push(entry);
    return entry;
  }
}

/** A clear ticks whatever stands in the list when it arrives. */
export const isInClearedList = (ledger: Ledger, entity: Entity | undefined): boolean =>
  ledger.findEntity(entity?.listName ?? '')?.entries.some(({ kind }) => kind === 'completed') ?? false;

/** Whether a change of one device may have put back what another device had changed. */
export const canBeOverwritten = ({ hasWholeItemWrites }: Ledger, { entries }: Entity): boolean =>
  hasWholeItemWrites && new Set(entries.map(({ device }) => device).filter((device) => device !== NO_DEVICE)).size > 1;

/**
 * The values that a field may have in the end: of each device the last change that was kept, and what came after it. A
 * device's own older value is never among them.
 */
export function allowedValues({ entries }: Entity, field: Field): ReadonlySet<unknown> {
  const changes = entries.filter(({ kind, outcome }) => kind === field && outcome !== 'rejected');
  const allowed = new Set<unknown>();
  for (const device of new Set(changes.map((entry) => entry.device))) {
    const own = changes.filter((entry) => entry.device === device);
    const lastAccepted = own.map(isAccepted).lastIndexOf(true);
    for (const entry of own.slice(Math.max(lastAccepted, 0))) allowed.add(entry.value);
  }
  if (!changes.some(isAccepted)) allowed.add(field === 'value' ? entries[0]?.value : initial[field]);
  return allowed;
}

const isAccepted = ({ outcome }: LedgerEntry) => outcome === 'accepted';
const initial = { completed: false, quantity: undefined, note: undefined };
