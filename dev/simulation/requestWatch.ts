/**
 * Counts what the service creates. Checks that each request is valid, and that each change is sent with its own
 * customer's token.
 */
import type { ServiceRequest, ServiceResponse } from '../services/http';
import { people } from '../services/people';
import type { SimulatedDevice } from './device';
import { type Ledger, type LedgerEntry, NO_DEVICE } from './ledger';

export class RequestWatch {
  readonly failures: string[] = [];

  constructor(private readonly ledger: Ledger) {}

  /** Call it after each request that has reached the service. */
  check(device: SimulatedDevice, request: ServiceRequest, response: ServiceResponse) {
    this.checkToken(device.name, request);
    this.checkInput(device.name, request, response);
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

  /** Call it for each response that didn't reach the app, or that the app lost in a kill. */
  readonly recordLostResponse = (request: ServiceRequest, response: ServiceResponse) => {
    for (const [name] of createdBy(request, response)) {
      const entity = this.ledger.findEntity(name);
      if (entity) entity.timesResponseLost += 1;
    }
  };

  /** Reports a change that is sent with another customer's token. */
  private checkToken(device: string, request: ServiceRequest) {
    const { method, path, headers } = request;
    const sender = senderOf(headers);
    const named = namesIn(request.body).map((name) =>
      this.entriesOf(device, name).filter(({ value }) => value === name),
    );
    if ([...named, this.entriesOf(device, targetOf(request))].some((entries) => isFromOtherCustomer(entries, sender))) {
      this.failures.push(`${device}: ${method} ${path} was sent with another customer's token`);
    }
  }

  private checkInput(device: string, { method, path, body }: ServiceRequest, response: ServiceResponse) {
    if (Object(response.body).errorType === 'InvalidInputException')
      this.failures.push(`${device}: ${method} ${path} has an invalid body: ${JSON.stringify(body)}`);
  }

  /** Reports an analytics event that is sent with another customer's token. */
  checkEvent({ name }: SimulatedDevice, { body, headers }: ServiceRequest) {
    const { eventName, customer, item } = Object(body);
    const entries = customer ? [{ customer }] : this.entriesOf(name, Object(item).value);
    if (isFromOtherCustomer(entries, senderOf(headers)))
      this.failures.push(`${name}: ${eventName} was sent with another customer's token`);
  }

  private entriesOf(device: string, nameOrId: string): readonly LedgerEntry[] {
    return this.ledger.findEntity(nameOrId)?.entries.filter((entry) => isMadeOn(device, entry)) ?? [];
  }
}

const senderOf = ({ 'x-crv-access-token': token }: ServiceRequest['headers']) =>
  people.find(({ accessToken }) => accessToken === token)?.directedId;

/** Whether the sender made none of these changes. */
const isFromOtherCustomer = (entries: readonly Pick<LedgerEntry, 'customer'>[], sender: string | undefined) =>
  sender !== undefined && entries.length > 0 && !entries.some(({ customer }) => customer === sender);

export const isRead = ({ method, path }: ServiceRequest) => method === 'GET' || path.endsWith('/fetch');

/** Changes that bypass the activity queue are recorded under `NO_DEVICE`. */
const isMadeOn = (name: string, { device, customer }: LedgerEntry) =>
  customer !== undefined && (device === name || device === NO_DEVICE);

/** Returns name and id of each item or list that the request has created. */
function createdBy(request: ServiceRequest, { status, body }: ServiceResponse): readonly [string, string][] {
  if (request.method !== 'POST' || isRead(request) || status >= 300) return [];
  const { itemInfoList, listInfo = body, value, id } = Object(body);
  if (itemInfoList) return itemInfoList.map(({ itemName, itemId }: Record<string, string>) => [itemName, itemId]);
  const { listName, listId } = Object(listInfo);
  return [value ? [value, id] : [listName, listId]];
}

/** Returns names and ids of the items and lists in a rejected change. A batch can be rejected in part. */
function rejectedBy(request: ServiceRequest, { status, body }: ServiceResponse): readonly string[] {
  if (isRead(request)) return [];
  if (status >= 300) return [...namesIn(request.body), targetOf(request)];
  return (Object(body).failures ?? []).map(({ itemName }: Record<string, string>) => itemName);
}

/** Returns the id of the item or list that a request changes or deletes. */
function targetOf({ method, path, body }: ServiceRequest): string {
  if (method === 'POST' || method === 'GET') return '';
  const [, listInPath, itemInPath] = path.match(/\/v2\/lists\/([^/]+)(?:\/items\/([^/]+))?/) ?? [];
  const { id = itemInPath, listId = listInPath } = Object(body);
  return id ?? listId ?? '';
}

/** Returns the new names in a request. */
function namesIn(body: unknown): string[] {
  const { value, items, itemAttributesToUpdate = [], id, listName } = Object(body);
  const attributes = itemAttributesToUpdate.flatMap((entry: { type: string; value: string }) =>
    entry.type === 'itemName' ? entry.value : [],
  );
  const created = (items ?? []).map(({ itemName }: { itemName: string }) => itemName);
  // An update through the v1 API contains the whole item: another customer may have chosen its name.
  return [...(value && !id ? [value] : []), ...(listName ? [listName] : []), ...created, ...attributes];
}
