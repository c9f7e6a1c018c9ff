/**
 * Records all changes and the results that their callers got. Each name and quantity is used only once, so that every
 * value at the service shows which change it comes from.
 */
import type { ListItem } from '~/sdk/model/lists';
import type { StoredItem } from '../services/world';
import type { Edit } from './changes';

export type Field = 'value' | 'completed' | 'quantity' | 'note';
export const FIELDS: readonly Field[] = ['value', 'completed', 'quantity', 'note'];

export const fieldOf = (item: StoredItem, field: Field) => (field === 'value' ? item.name : item[field]);

/** The result that the caller of a change got. Unless it is `accepted`, the change may or may not have taken effect. */
export type Outcome =
  /** No result yet, or the app was killed before one. */
  | 'open'
  /** Carried out or stored. "NetworkFailure" counts, too: the change stays queued. */
  | 'accepted'
  /** Failed while the caller waited. */
  | 'rejected'
  /** Failed without a waiting caller. Applies to all changes that the device made to the item or list. */
  | 'reported'
  /** Removed from the queue when another customer signed in. */
  | 'dropped';

export type LedgerEntry = {
  readonly device: string;
  readonly customer: string | undefined;
  readonly kind: 'create' | 'delete' | Field;
  readonly value?: unknown;
  outcome: Outcome;
  /** Describes an older value that the screen showed after the change was accepted. */
  flicker?: string;
};

export type Entity = {
  readonly entries: LedgerEntry[];
  /** The list in which the item was created. Empty for a list. */
  readonly listName: string;
  /** How often the service has created it. */
  timesCreated: number;
  /** How often the response to its creation was lost, came too late, or wasn't stored before a kill. */
  timesResponseLost: number;
  /** Names of the devices whose change of it the service has rejected. */
  readonly rejectedDevices: Set<string>;
};

/** Stands for the initial data, and for changes that bypass the activity queue. */
export const NO_DEVICE = 'the world';

export class Ledger {
  /** Whether a device uses the v1 API. It writes whole items, so a change can revert another device's change. */
  hasWholeItemWrites = false;
  /** Items and lists. */
  readonly entities = new Set<Entity>();
  /** Keyed by every name that an item or list has had, and by its id at the service. */
  private readonly byName = new Map<string, Entity>();
  private count = 0;

  newName = (kind: string) => `${kind} ${++this.count}`;
  newAmount = () => 1 + ++this.count;

  findEntity(nameOrId: string): Entity | undefined {
    return this.byName.get(nameOrId);
  }

  /** Makes an item or list available under its id at the service, too. */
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

  /** Records a change of the item or list with this name. A renamed one is found by both names. */
  record(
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
      this.record(device, customer, field, item.value, changes[field]),
    );
  }

  /** Gives this outcome to all changes that the device made to the item or list, except rejected ones. */
  close(entity: Entity, device: string, outcome: 'reported' | 'dropped') {
    for (const entry of entity.entries)
      if (entry.device === device && entry.outcome !== 'rejected') entry.outcome = outcome;
  }

  private add(entity: Entity, entry: LedgerEntry): LedgerEntry {
    entity.entries.push(entry);
    return entry;
  }
}

/** Whether a clear may have completed the item. It completes all items that the list has when it arrives. */
export const isInClearedList = (ledger: Ledger, entity: Entity | undefined): boolean =>
  ledger.findEntity(entity?.listName ?? '')?.entries.some(({ kind }) => kind === 'completed') ?? false;

/** Whether one device may have reverted another one's change. */
export const canBeOverwritten = ({ hasWholeItemWrites }: Ledger, { entries }: Entity): boolean =>
  hasWholeItemWrites && new Set(entries.map(({ device }) => device).filter((device) => device !== NO_DEVICE)).size > 1;

/**
 * Returns the values that a field may have at the end: for each device, that of its last accepted change and those of
 * its later changes, but no older ones.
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
