/** Checks a device's rows for what its customer must never see: deleted items, older values, missing new items. */
import type { ListItem } from '~/sdk/model/lists';
import { isItemWrite } from '~/sdk/queue/queue';
import type { RootState } from '~/sdk/state/rootState';
import type { World } from '../services/world';
import type { SimulatedDevice } from './device';
import { canBeOverwritten, type Entity, FIELDS, isInClearedList, type Ledger, NO_DEVICE } from './ledger';

export class RowWatch {
  readonly failures = new Set<string>();
  /** The item ids on the screen, each with its list id. */
  private shown: ReadonlyMap<string, string> = new Map();
  /** Ids of items whose rows have disappeared. */
  private readonly vanished = new Set<string>();

  constructor(
    private readonly device: SimulatedDevice,
    private readonly world: World,
    private readonly ledger: Ledger,
  ) {}

  /** Call it at each start of the app. */
  reset() {
    this.shown = new Map();
    this.forgetVanished();
  }

  /** Call it when another customer signs in. */
  forgetVanished() {
    this.vanished.clear();
  }

  /** Call it after each change of the lists. */
  check() {
    const fullLists = this.device.lists();
    const shown = new Map(
      fullLists.flatMap(({ listInfo, listItems }) => listItems.map(({ id }) => [id, listInfo.listId])),
    );
    const lists = new Set(shown.values());
    for (const [id, listId] of this.shown) if (!shown.has(id) && lists.has(listId)) this.vanished.add(id);
    this.shown = shown;
    for (const item of fullLists.flatMap(({ listItems }) => listItems)) {
      this.checkForDeletedRow(item);
      const entity = this.ledger.findEntity(item.value);
      if (entity) this.checkForStaleValues(item, entity);
    }
  }

  /** Reports pending creations without a row. Call it between steps: during one, queue and rows can differ. */
  checkForMissingRows({ activityQueue, list }: RootState) {
    const { name, hasDiscardedState } = this.device;
    // A discarded list comes back empty, and stays so until its items have been read.
    if (hasDiscardedState) return;
    for (const activity of activityQueue.queue) {
      if (!activity.isQueued || !isItemWrite(activity)) continue;
      const listItems = list.allLists.get(activity.getMergedListId())?.listItems;
      for (const { id, value } of activity.getNewItems()) {
        const entries = this.ledger.findEntity(value)?.entries ?? [];
        const isDeleted = entries.some(({ kind, device }) => kind === 'delete' && device === name);
        if (listItems && !isDeleted && !listItems.some((item) => item.id === id))
          this.failures.add(`${name}: ${value} is to be created, but has no row`);
      }
    }
  }

  /** Reports a row that comes back after another device deleted its item, as by a late response to an older change. */
  private checkForDeletedRow({ id, value }: ListItem) {
    const { name, hasLostWrites } = this.device;
    if (!this.vanished.delete(id) || hasLostWrites || id.startsWith('offline')) return;
    const isStored = Object.values(this.world.lists).some(({ items }) => Object.hasOwn(items, id));
    const entity = this.ledger.findEntity(value);
    // Rolling back a clear also restores items that were moved in the meantime. The next read removes them.
    const isCleared = isInClearedList(this.ledger, entity);
    const isOwnDeletion = entity?.entries.some(
      ({ device, kind }) => kind === 'delete' && (device === name || (device === NO_DEVICE && isCleared)),
    );
    if (!isStored && !isOwnDeletion)
      this.failures.add(`${name}: ${value} came back after another device had deleted it`);
  }

  /** Records a `flicker` if a row shows an older value although this device's last change was accepted. */
  private checkForStaleValues(item: ListItem, entity: Entity) {
    const { name, hasLostWrites } = this.device;
    const { entries } = entity;
    const isUncertain = canBeOverwritten(this.ledger, entity);
    const isCleared = isInClearedList(this.ledger, entity);
    for (const field of FIELDS) {
      const changes = entries.filter(({ kind }) => kind === field);
      const own = changes.filter(({ device }) => device === name);
      const latest = own.at(-1);
      if (field === 'completed' && isCleared) continue;
      // If another device has changed the field, too, the row may show that value.
      if (isUncertain || hasLostWrites || latest?.outcome !== 'accepted' || own.length < changes.length) continue;
      if (item[field] !== latest.value)
        latest.flicker ??= `${field} of ${item.value} showed ${item[field]}, not ${latest.value}`;
    }
    const deletion = entries.find(({ kind, device }) => kind === 'delete' && device === name);
    if (deletion?.outcome === 'accepted' && !hasLostWrites) deletion.flicker ??= `${item.value} came back`;
  }
}
