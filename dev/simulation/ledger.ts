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
 * `kept`: the caller heard that it is carried out or kept, or that there was no network, in which case it waits too.
 * `refused`: the caller heard that it is not. The others may stand or not. `open`: nobody has heard; `reported`: told
 * later, for all changes of the thing together; `dropped`: another customer signed in.
 */
export type Fate = 'open' | 'kept' | 'refused' | 'reported' | 'dropped';

export type Deed = {
  readonly device: string;
  readonly customer: string | undefined;
  readonly kind: 'create' | 'delete' | Field;
  readonly value?: unknown;
  fate: Fate;
  /** The screen showed something older although the change was kept. */
  flicker?: string;
};

export type Thing = {
  readonly deeds: Deed[];
  /** Where an item was made; empty for a list. */
  readonly listName: string;
  /** How often the service was brought to make it. */
  timesMade: number;
  /** How often nobody heard of that: the answer got lost, came too late or found the app killed. */
  timesUnheard: number;
};

export const THE_WORLD = 'the world';

export class Ledger {
  /** Some device speaks the first interface, which stores whole items: a change may put back what others have changed. */
  hasWholeWrites = false;
  /** Items and lists. */
  readonly things = new Set<Thing>();
  /** Under every name that it has had, and under the service's id. */
  private readonly byName = new Map<string, Thing>();
  private count = 0;

  newName = (kind: string) => `${kind} ${++this.count}`;
  newAmount = () => 1 + ++this.count;

  thingOf(nameOrId: string): Thing | undefined {
    return this.byName.get(nameOrId);
  }

  /** The service's id for the thing of this name. */
  learnId(name: string, id: string) {
    const thing = this.thingOf(name);
    if (thing) this.byName.set(id, thing);
  }

  create(device: string, customer: string | undefined, name: string, listName: string): Deed {
    const thing: Thing = { deeds: [], listName, timesMade: 0, timesUnheard: 0 };
    this.things.add(thing);
    this.byName.set(name, thing);
    return this.add(thing, { device, customer, kind: 'create', value: name, fate: 'open' });
  }

  createList(device: string, customer: string | undefined, name: string): Deed {
    return this.create(device, customer, name, '');
  }

  /** One more deed on a thing that is known by this name, and perhaps by a new one from now on. */
  note(device: string, customer: string | undefined, kind: Deed['kind'], name: string, value?: unknown): Deed[] {
    const thing = this.thingOf(name);
    if (!thing) return [];
    if (kind === 'value') this.byName.set(String(value), thing);
    return [this.add(thing, { device, customer, kind, value, fate: 'open' })];
  }

  edit(device: string, customer: string | undefined, item: ListItem, changes: Edit): Deed[] {
    return FIELDS.filter((field) => changes[field] !== undefined).flatMap((field) =>
      this.note(device, customer, field, item.value, changes[field]),
    );
  }

  /** A device has heard, without anybody waiting, that its changes of this thing came to nothing. */
  close(thing: Thing, device: string, fate: 'reported' | 'dropped') {
    for (const deed of thing.deeds) if (deed.device === device && deed.fate !== 'refused') deed.fate = fate;
  }

  private add(thing: Thing, deed: Deed): Deed {
    thing.deeds.push(deed);
    return deed;
  }
}

/** A clear ticks whatever stands in the list when it arrives. */
export const isInClearedList = (ledger: Ledger, thing: Thing | undefined): boolean =>
  ledger.thingOf(thing?.listName ?? '')?.deeds.some(({ kind }) => kind === 'completed') ?? false;

/** Whether a change of one device may have put back what another device had changed. */
export const isOpenToPutBacks = ({ hasWholeWrites }: Ledger, { deeds }: Thing): boolean =>
  hasWholeWrites && new Set(deeds.map(({ device }) => device).filter((device) => device !== THE_WORLD)).size > 1;

/**
 * The values that a field may have in the end: of each device the last change that was kept, and what came after it. A
 * device's own older value is never among them.
 */
export function allowedValues({ deeds }: Thing, field: Field): ReadonlySet<unknown> {
  const changes = deeds.filter(({ kind, fate }) => kind === field && fate !== 'refused');
  const allowed = new Set<unknown>();
  for (const device of new Set(changes.map((deed) => deed.device))) {
    const own = changes.filter((deed) => deed.device === device);
    const lastKept = own.map(isKept).lastIndexOf(true);
    for (const deed of own.slice(Math.max(lastKept, 0))) allowed.add(deed.value);
  }
  if (!changes.some(isKept)) allowed.add(field === 'value' ? deeds[0]?.value : initial[field]);
  return allowed;
}

const isKept = ({ fate }: Deed) => fate === 'kept';
const initial = { completed: false, quantity: undefined, note: undefined };
