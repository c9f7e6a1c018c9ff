/**
 * The first interface stores whole items, so a change can put back what somebody else has changed. That can't be helped
 * where both happen at once. But after a start, and after being offline, a device must look before it writes.
 */
import type { ServiceRequest } from '../services/wire';
import { find, type World } from '../services/world';
import type { SimulatedDevice } from './device';
import { FIELDS, fieldOf, isInClearedList, type Ledger } from './ledger';

type Mark = { value: unknown; at: number };

export class PutBackWatch {
  readonly failures: string[] = [];
  private readonly marks = new Map<string, Mark>();

  constructor(
    private readonly world: World,
    private readonly ledger: Ledger,
  ) {}

  /** Call it after each request that was carried out. */
  look(device: SimulatedDevice, request: ServiceRequest, now: number) {
    const { method, path, body } = request;
    const onlineSince = device.onlineAtSending.get(request) ?? 0;
    const [, inPath, idInPath] = path.match(/v2\/lists\/(.+)\/items\/(.+)$/) ?? [];
    const { listId = inPath, id = idInPath } = Object(body);
    const item = method === 'PUT' ? find(this.world.lists[listId]?.items ?? {}, id) : undefined;
    if (!item) return;
    const thing = this.ledger.thingOf(item.name);
    const deeds = thing?.deeds.filter((deed) => deed.device === device.name) ?? [];
    const isCleared = isInClearedList(this.ledger, thing);
    for (const field of FIELDS) {
      const key = `${id} ${field}`;
      const value = fieldOf(item, field);
      const before = this.marks.get(key);
      if (field === 'completed' && isCleared) continue;
      const isMeant = deeds.some((deed) => deed.kind === field && (field === 'completed' || deed.value === value));
      if (before && before.value !== value && !isMeant && before.at < onlineSince) {
        this.failures.push(`${device.name} put ${field} of ${item.name} back to ${value} without having looked`);
      }
      if (before?.value !== value) this.marks.set(key, { value, at: now });
    }
  }
}
