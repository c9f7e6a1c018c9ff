import { type Call, emptyResponse, json } from '../http';
import { addItem, changeItem, completeAll, findItem, getItemPage, removeItem } from '../lists/items';
import { accessibleList, changeList, createList, deleteList, joinedLists, ownList, ownLists } from '../lists/lists';
import { readInteger, readRecord, readRecords, readString } from '../reading';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';
import { readItemChanges, readNewItem } from './v2Requests';
import { aggregations, itemInfo, listInfo, projection } from './v2Responses';

const MAX_PAGE_SIZE = 100;

/**
 * The v2 API of lists and items. Clients change single attributes, and send the version that they know: if it is
 * outdated, the change is rejected.
 */
export const listRoutesV2: Routes = {
  'POST lists/fetch': ({ world, customerId, request }) => {
    const wanted = aggregations(readRecord(request.body ?? {}).listAttributesToAggregate);
    const lists = [...ownLists(world, customerId), ...joinedLists(world, customerId)];
    return json({ listInfoList: lists.map((list) => listInfo(list, customerId, wanted)) });
  },
  'POST lists': (call) => {
    const { listName } = readRecord(call.request.body);
    return json(listInfo(createList(call, readString(listName, 'listName')), call.customerId));
  },
  'PUT lists/*': (call, listId) => {
    const list = ownList(call, listId);
    assertCurrentVersion(call, list.version);
    const attributes = readRecords(readRecord(call.request.body).listAttributesToUpdate, 'listAttributesToUpdate');
    const changes = Object.fromEntries(
      attributes.map(({ type, value }) => [readString(type, 'type'), readString(value, 'value')]),
    );
    return json(listInfo(changeList(call, list, changes), call.customerId));
  },
  'DELETE lists/*': (call, listId) => {
    const list = ownList(call, listId);
    assertCurrentVersion(call, list.version);
    deleteList(call, list);
    return emptyResponse;
  },
  'DELETE lists/*/clear': (call, listId) => {
    const list = accessibleList(call, listId);
    completeAll(call, list);
    const times = { createAt: call.now, updateAt: call.now };
    return json({
      listClearingJob: { listClearingStatus: 'SCHEDULED', listId: list.listId, customerId: list.customerId, ...times },
    });
  },

  'POST lists/*/items/fetch': (call, listId) => {
    const { query, body: sent } = call.request;
    const body = readRecord(sent ?? {});
    const list = accessibleList(call, listId);
    const limit = query.limit === undefined ? MAX_PAGE_SIZE : readInteger(query.limit, 'limit');
    const after = typeof body.nextToken === 'string' ? readInteger(body.nextToken, 'nextToken') : 0;
    const { items, next } = getItemPage(list, Math.min(Math.max(limit, 1), MAX_PAGE_SIZE), after);
    const projected = projection(body.itemAttributesToProject);
    const aggregated = aggregations(body.itemAttributesToAggregate);
    return json({
      listInfo: listInfo(list, call.customerId, aggregations(body.listAttributesToAggregate)),
      itemInfoList: items.map((item) => itemInfo(item, aggregated, projected)),
      nextToken: next?.toString(),
    });
  },
  'POST lists/*/items': (call, listId) => {
    const list = accessibleList(call, listId);
    const itemInfoList: unknown[] = [];
    const failures: unknown[] = [];
    for (const request of readRecords(readRecord(call.request.body).items, 'items')) {
      const newItem = readNewItem(call, request);
      try {
        itemInfoList.push(itemInfo(addItem(call, list, newItem), aggregations(request.itemAttributesToAggregate)));
      } catch (error) {
        if (!(error instanceof ServiceError)) throw error;
        const { itemType, itemName, csin, dealInfo } = request;
        failures.push({ reason: error.message, itemType, itemName, csin, dealInfo });
      }
    }
    return json({ itemInfoList, failures });
  },
  'PUT lists/*/items/*': (call, listId, itemId) => {
    const list = accessibleList(call, listId);
    const item = findItem(call, list, itemId);
    assertCurrentVersion(call, item.version);
    const body = readRecord(call.request.body);
    const changed = changeItem(call, list, item, readItemChanges(call, item, body));
    return json({ itemInfo: itemInfo(changed, aggregations(body.itemAttributesToAggregate)) });
  },
  'DELETE lists/*/items/*': (call, listId, itemId) => {
    const list = accessibleList(call, listId);
    const item = findItem(call, list, itemId);
    assertCurrentVersion(call, item.version);
    removeItem(list, item);
    return emptyResponse;
  },
};

function assertCurrentVersion({ request }: Call, version: number): void {
  const sent = readInteger(request.query.version, 'version');
  if (sent !== version) throw new ServiceError('versionMismatch', `Version ${sent} was sent, but ${version} is stored`);
}
