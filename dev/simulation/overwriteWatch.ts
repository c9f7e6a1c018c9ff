/**
 * The first interface stores whole items, so a change can put back what somebody else has changed. That can't be helped
 * where both happen at once. But after a start, and after being offline, a device must look before it writes.
 */
import type { ServiceRequest } from '../services/http';
import { find, type World } from '../services/world';
import type { SimulatedDevice } from './device';
import { FIELDS, fieldOf, isInClearedList, type Ledger } from './ledger';

type Mark = { value: unknown; at: number };

export class OverwriteWatch {
  readonly failures: string[] = [];
  private readonly marks = new Map<string, Mark>();

  constructor(
    private readonly world: World,
    private readonly ledger: Ledger,
  ) {}

  /** Call it after each request that was carried out. */
  check(device: SimulatedDevice, request: ServiceRequest, now: number) {
    const { method, path, body } = request;
    const onlineSince = device.onlineSinceByRequest.get(request) ?? 0;
    const [, inPath, idInPath] = path.match(/v2\/lists\/(.+)\/items\/(.+)$/) ?? [];
    const { listId = inPath, id = idInPath } = Object(body);
    const item = method === 'PUT' ? find(this.world.lists[listId]?.items ?? {}, id) : undefined;
    if (!item) return;
    const entity = this.ledger.findEntity(item.name);
    const entries = entity?.entries.filter((entry) => entry.device === device.name) ?? [];
    const isCleared = isInClearedList(this.ledger, entity);
    for (const field of FIELDS) {
      const key = `${id} ${field}`;
      const value = fieldOf(item, field);
      const before = this.marks.get(key);
      if (field === 'completed' && isCleared) continue;
      const isMeant = entries.some((entry) => entry.kind === field && (field === 'completed' || entry.value === value));
      if (before && before.value !== value && !isMeant && before.at < onlineSince) {
        this.failures.push(`${device.name} put ${field} of ${item.name} back to ${value} without having looked`);
      }
      if (before?.value !== value) this.marks.set(key, { value, at: now });
    }
  }
}
