/** Follows the requests: what the service was brought to make, and whether each change carried its customer's token. */

import type { ServiceRequest, ServiceResponse } from '../services/http';
import { people } from '../services/people';
import type { SimulatedDevice } from './device';
import { type Ledger, type LedgerEntry, NO_DEVICE } from './ledger';

export class RequestWatch {
  readonly failures: string[] = [];

  constructor(private readonly ledger: Ledger) {}

  /** Call it after each request that has arrived. */
  check(device: SimulatedDevice, request: ServiceRequest, response: ServiceResponse) {
    this.checkToken(device.name, request);
    for (const nameOrId of rejectedBy(request, response)) {
      this.ledger.findEntity(nameOrId)?.rejectedDevices.add(device.name);
    }
    for (const [name, id] of createdBy(request, response)) {
      const entity = this.ledger.findEntity(name);
      if (!entity) continue;
      entity.timesCreated += 1;
      this.ledger.registerId(name, id);
    }
  }

  /** Call it for each answer that reached nobody. */
  readonly recordLostResponse = (request: ServiceRequest, response: ServiceResponse) => {
    for (const [name] of createdBy(request, response)) {
      const entity = this.ledger.findEntity(name);
      if (entity) entity.timesResponseLost += 1;
    }
  };

  /** What one customer has changed on a device must never arrive with the token of another. */
  private checkToken(device: string, request: ServiceRequest) {
    const { method, path, headers } = request;
    const sender = senderOf(headers);
    const named = namesIn(request.body).map((name) =>
      this.entriesOf(device, name).filter(({ value }) => value === name),
    );
    if ([...named, this.entriesOf(device, targetOf(request))].some((entries) => isFromOtherCustomer(entries, sender))) {
      this.failures.push(`${device}: ${method} ${path} went out for another customer`);
    }
  }

  /** An event must not go out for the next customer either. */
  checkEvent({ name }: SimulatedDevice, { body, headers }: ServiceRequest) {
    const { eventName, customer, item } = Object(body);
    const entries = customer ? [{ customer }] : this.entriesOf(name, Object(item).value);
    if (isFromOtherCustomer(entries, senderOf(headers)))
      this.failures.push(`${name}: ${eventName} went out for another customer`);
  }

  private entriesOf(device: string, nameOrId: string): readonly LedgerEntry[] {
    return this.ledger.findEntity(nameOrId)?.entries.filter((entry) => isDoneOn(device, entry)) ?? [];
  }
}

const senderOf = ({ 'x-crv-access-token': token }: ServiceRequest['headers']) =>
  people.find(({ accessToken }) => accessToken === token)?.directedId;

/** Whoever has sent it had no part in it. */
const isFromOtherCustomer = (entries: readonly Pick<LedgerEntry, 'customer'>[], sender: string | undefined) =>
  sender !== undefined && entries.length > 0 && !entries.some(({ customer }) => customer === sender);

export const isRead = ({ method, path }: ServiceRequest) => method === 'GET' || path.endsWith('/fetch');

/** What a customer does past the queue is noted as the world's. */
const isDoneOn = (name: string, { device, customer }: LedgerEntry) =>
  customer !== undefined && (device === name || device === NO_DEVICE);

/** The names and ids of items and lists that the answer says it has made. */
function createdBy(request: ServiceRequest, { status, body }: ServiceResponse): readonly [string, string][] {
  if (request.method !== 'POST' || isRead(request) || status >= 300) return [];
  const { itemInfoList, listInfo = body, value, id } = Object(body);
  if (itemInfoList) return itemInfoList.map(({ itemName, itemId }: Record<string, string>) => [itemName, itemId]);
  const { listName, listId } = Object(listInfo);
  return [value ? [value, id] : [listName, listId]];
}

/** The names and ids of items and lists in a rejected change. A batch may be rejected in part. */
function rejectedBy(request: ServiceRequest, { status, body }: ServiceResponse): readonly string[] {
  if (isRead(request)) return [];
  if (status >= 300) return [...namesIn(request.body), targetOf(request)];
  return (Object(body).failures ?? []).map(({ itemName }: Record<string, string>) => itemName);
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
