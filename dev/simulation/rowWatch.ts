/** Looks at every row that a device shows, for what its customer must never see, whatever the service says. */
import type { ListItem } from '~/sdk/model/lists';
import type { World } from '../services/world';
import type { SimulatedDevice } from './device';
import { FIELDS, isInClearedList, isOpenToPutBacks, type Ledger, THE_WORLD, type Thing } from './ledger';

export class RowWatch {
  readonly failures: string[] = [];
  /** Items on the screen, each with its list. */
  private shown: ReadonlyMap<string, string> = new Map();
  /** Items that the screen has shown and then not any more. */
  private readonly vanished = new Set<string>();

  constructor(
    private readonly device: SimulatedDevice,
    private readonly world: World,
    private readonly ledger: Ledger,
  ) {}

  /** With each start of the app. */
  startAnew() {
    this.shown = new Map();
    this.forgetVanished();
  }

  /** With each customer. */
  forgetVanished() {
    this.vanished.clear();
  }

  /** Call it after each change of the lists. */
  look() {
    const fullLists = this.device.lists();
    const shown = new Map(
      fullLists.flatMap(({ listInfo, listItems }) => listItems.map(({ id }) => [id, listInfo.listId])),
    );
    const lists = new Set(shown.values());
    for (const [id, listId] of this.shown) if (!shown.has(id) && lists.has(listId)) this.vanished.add(id);
    this.shown = shown;
    for (const item of fullLists.flatMap(({ listItems }) => listItems)) {
      this.lookForGhost(item);
      const thing = this.ledger.thingOf(item.value);
      if (thing) this.lookForOldValues(item, thing);
    }
  }

  /** A row that was gone, because others have deleted its item, must not come back by an answer to an older change. */
  private lookForGhost({ id, value }: ListItem) {
    const { name, hasFallenBack } = this.device;
    if (!this.vanished.delete(id) || hasFallenBack || id.startsWith('offline')) return;
    const isStored = Object.values(this.world.lists).some(({ items }) => Object.hasOwn(items, id));
    const thing = this.ledger.thingOf(value);
    // The undo of a clear does not know what was moved away meanwhile: the next read puts that right.
    const isCleared = isInClearedList(this.ledger, thing);
    const isOwnDeed = thing?.deeds.some(
      ({ device, kind }) => kind === 'delete' && (device === name || (device === THE_WORLD && isCleared)),
    );
    if (!isStored && !isOwnDeed) this.failures.push(`${name}: ${value} came back after others had deleted it`);
  }

  /** Notes where a row shows an older value of this device in place of its latest, which was kept. */
  private lookForOldValues(item: ListItem, thing: Thing) {
    const { name, hasFallenBack } = this.device;
    const { deeds } = thing;
    const isDoubtful = isOpenToPutBacks(this.ledger, thing);
    const isCleared = isInClearedList(this.ledger, thing);
    for (const field of FIELDS) {
      const changes = deeds.filter(({ kind }) => kind === field);
      const own = changes.filter(({ device }) => device === name);
      const latest = own.at(-1);
      if (field === 'completed' && isCleared) continue;
      // Who else has changed it may be right.
      if (isDoubtful || hasFallenBack || latest?.fate !== 'kept' || own.length < changes.length) continue;
      if (item[field] !== latest.value)
        latest.flicker ??= `${field} of ${item.value} showed ${item[field]}, not ${latest.value}`;
    }
    const deletion = deeds.find(({ kind, device }) => kind === 'delete' && device === name);
    if (deletion?.fate === 'kept' && !hasFallenBack) deletion.flicker ??= `${item.value} came back`;
  }
}
