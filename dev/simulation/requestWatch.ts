/** Follows the requests: what the service was brought to make, and whether each change carried its customer's token. */
import { people } from '../services/people';
import type { ServiceAnswer, ServiceRequest } from '../services/wire';
import type { SimulatedDevice } from './device';
import { type Deed, type Ledger, THE_WORLD } from './ledger';

export class RequestWatch {
  readonly failures: string[] = [];

  constructor(private readonly ledger: Ledger) {}

  /** Call it after each request that has arrived. */
  look(device: SimulatedDevice, request: ServiceRequest, answer: ServiceAnswer) {
    this.checkToken(device.name, request);
    for (const [name, id] of madeBy(request, answer)) {
      const thing = this.ledger.thingOf(name);
      if (!thing) continue;
      thing.timesMade += 1;
      this.ledger.learnId(name, id);
    }
  }

  /** Call it for each answer that reached nobody. */
  readonly noteUnheard = (request: ServiceRequest, answer: ServiceAnswer) => {
    for (const [name] of madeBy(request, answer)) {
      const thing = this.ledger.thingOf(name);
      if (thing) thing.timesUnheard += 1;
    }
  };

  /** What one customer has changed on a device must never arrive with the token of another. */
  private checkToken(device: string, request: ServiceRequest) {
    const { method, path, headers } = request;
    const sender = senderOf(headers);
    const named = namesIn(request.body).map((name) => this.deedsOf(device, name).filter(({ value }) => value === name));
    if ([...named, this.deedsOf(device, targetOf(request))].some((deeds) => isForeign(deeds, sender))) {
      this.failures.push(`${device}: ${method} ${path} went out for another customer`);
    }
  }

  /** An event must not go out for the next customer either. */
  lookAtEvent({ name }: SimulatedDevice, { body, headers }: ServiceRequest) {
    const { eventName, customer, item } = Object(body);
    const deeds = customer ? [{ customer }] : this.deedsOf(name, Object(item).value);
    if (isForeign(deeds, senderOf(headers))) this.failures.push(`${name}: ${eventName} went out for another customer`);
  }

  private deedsOf(device: string, nameOrId: string): readonly Deed[] {
    return this.ledger.thingOf(nameOrId)?.deeds.filter((deed) => isDoneOn(device, deed)) ?? [];
  }
}

const senderOf = ({ 'x-crv-access-token': token }: ServiceRequest['headers']) =>
  people.find(({ accessToken }) => accessToken === token)?.directedId;

/** Whoever has sent it had no part in it. */
const isForeign = (deeds: readonly Pick<Deed, 'customer'>[], sender: string | undefined) =>
  sender !== undefined && deeds.length > 0 && !deeds.some(({ customer }) => customer === sender);

export const isRead = ({ method, path }: ServiceRequest) => method === 'GET' || path.endsWith('/fetch');

/** What a customer does past the queue is noted as the world's. */
const isDoneOn = (name: string, { device, customer }: Deed) =>
  customer !== undefined && (device === name || device === THE_WORLD);

/** The names and ids of items and lists that the answer says it has made. */
function madeBy(request: ServiceRequest, { status, body }: ServiceAnswer): readonly [string, string][] {
  if (request.method !== 'POST' || isRead(request) || status >= 300) return [];
  const { itemInfoList, listInfo = body, value, id } = Object(body);
  if (itemInfoList) return itemInfoList.map(({ itemName, itemId }: Record<string, string>) => [itemName, itemId]);
  const { listName, listId } = Object(listInfo);
  return [value ? [value, id] : [listName, listId]];
}

/** The id of the item or list that a request changes or deletes. */
function targetOf({ method, path, body }: ServiceRequest): string {
  if (method === 'POST' || method === 'GET') return '';
  const [, listInPath, itemInPath] = path.match(/\/v2\/lists\/([^/]+)(?:\/items\/([^/]+))?/) ?? [];
  const { id = itemInPath, listId = listInPath } = Object(body);
  return id ?? listId ?? '';
}

/** Names that somebody has just made up. */
function namesIn(body: unknown): string[] {
  const { value, items, itemAttributesToUpdate = [], id, listName } = Object(body);
  const attributes = itemAttributesToUpdate.flatMap((entry: { type: string; value: string }) =>
    entry.type === 'itemName' ? entry.value : [],
  );
  const created = (items ?? []).map(({ itemName }: { itemName: string }) => itemName);
  // A whole item of the first interface also holds what others have named.
  return [...(value && !id ? [value] : []), ...(listName ? [listName] : []), ...created, ...attributes];
}
