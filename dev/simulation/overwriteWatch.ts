/**
 * The v1 API writes whole items, so a change can revert another device's change. That is unavoidable if both happen at
 * the same time. But after a start, and after being offline, a device must read the list before it writes.
 */
import type { ServiceRequest } from '../services/http';
import { find, type World } from '../services/world';
import type { SimulatedDevice } from './device';
import { FIELDS, fieldOf, isInClearedList, type Ledger } from './ledger';

type FieldChange = { value: unknown; at: number };

export class OverwriteWatch {
  readonly failures: string[] = [];
  /** The last change of each field, by item id and field. */
  private readonly lastChanges = new Map<string, FieldChange>();

  constructor(
    private readonly world: World,
    private readonly ledger: Ledger,
  ) {}

  /** Call it after each request that the service has carried out. */
  check(device: SimulatedDevice, request: ServiceRequest, now: number) {
    const { method, path, body } = request;
    const onlineSince = device.onlineSinceByRequest.get(request) ?? 0;
    const [, listIdInPath, itemIdInPath] = path.match(/v2\/lists\/(.+)\/items\/(.+)$/) ?? [];
    const { listId = listIdInPath, id = itemIdInPath } = Object(body);
    const item = method === 'PUT' ? find(this.world.lists[listId]?.items ?? {}, id) : undefined;
    if (!item) return;
    const entity = this.ledger.findEntity(item.name);
    const entries = entity?.entries.filter((entry) => entry.device === device.name) ?? [];
    const isCleared = isInClearedList(this.ledger, entity);
    for (const field of FIELDS) {
      const key = `${id} ${field}`;
      const value = fieldOf(item, field);
      const last = this.lastChanges.get(key);
      if (field === 'completed' && isCleared) continue;
      const isIntended = entries.some(
        (entry) => entry.kind === field && (field === 'completed' || entry.value === value),
      );
      if (last && last.value !== value && !isIntended && last.at < onlineSince) {
        this.failures.push(`${device.name} reverted ${field} of ${item.name} to ${value} without reading the list`);
      }
      if (last?.value !== value) this.lastChanges.set(key, { value, at: now });
    }
  }
}
