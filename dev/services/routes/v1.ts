import { type Call, json, text } from '../http';
import { addItem, changeItem, findItem, type ItemChanges, removeItem } from '../lists/items';
import { accessibleList, changeList, createList, deleteList, joinedLists, ownList, ownLists } from '../lists/lists';
import { getClientETag, storeOfContext } from '../lists/products';
import { type Fields, readRecord, readRecords, readString } from '../reading';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';
import type { Metadata, StoredItem, StoredList } from '../world';
import { fullList, listInfo, listItem } from './v1Responses';

const ok = text('OK');

/** The v1 API of lists and items. It doesn't check versions: the last write wins. */
export const listRoutesV1: Routes = {
  'GET getlistitems': (call) => {
    const { world, customerId, request } = call;
    const joined = request.query.listRelationFilter === 'ALL_LISTS' ? joinedLists(world, customerId) : [];
    return json(fullLists(call, [...ownLists(world, customerId), ...joined]));
  },
  'POST synclist': (call) => {
    const { requestId, outBoundEntries } = readRecord(call.request.body);
    // No client sends changes this way. Reject them: accepting them without effect would hide a fault.
    if (readRecords(outBoundEntries, 'outBoundEntries').length > 0) {
      throw new ServiceError('invalidInput', 'outBoundEntries must be empty: send each change in a request of its own');
    }
    return json({
      requestId,
      statusMap: {},
      syncedListsMap: fullLists(call, ownLists(call.world, call.customerId)),
    });
  },
  'GET getlists': ({ world, customerId }) =>
    json(ownLists(world, customerId).map((list) => ({ listInfo: listInfo(world, list, customerId) }))),

  'POST addlistitem/*': (call, listId) => {
    const body = readRecord(call.request.body);
    const item = addItem(call, accessibleList(call, listId), {
      name: readString(body.value, 'value'),
      itemType: 'KEYWORD',
      metadata: readMetadata(body.listItemMetadata),
    });
    return json(listItem(item));
  },
  'PUT updatelistitem': (call) => {
    const { list, item, body } = itemOfBody(call);
    return json(listItem(changeItem(call, list, item, readChanges(item, body))));
  },
  'DELETE deletelistitem': (call) => {
    const { list, item } = itemOfBody(call);
    removeItem(list, item);
    return ok;
  },

  'POST createlist': (call) => {
    const { listName } = readRecord(call.request.body);
    return listInfoResponse(call, createList(call, readString(listName, 'listName')));
  },
  'PUT updatelist': (call) => {
    const { list, body } = listOfBody(call);
    const listStatus = body.archivedList === true ? 'ARCHIVED' : 'ACTIVE';
    return listInfoResponse(
      call,
      changeList(call, list, { listName: readString(body.listName, 'listName'), listStatus }),
    );
  },
  'DELETE deletelist': (call) => {
    deleteList(call, listOfBody(call).list);
    return ok;
  },
};

function fullLists(call: Call, lists: readonly StoredList[]) {
  const store = storeOfContext(call);
  return Object.fromEntries(
    lists.map((list) => {
      const clientETag = getClientETag(call, list.listId);
      return [list.listId, fullList(call.world, list, call.customerId, store, clientETag)];
    }),
  );
}

const listInfoResponse = ({ world, customerId }: Call, list: StoredList) =>
  json({ listInfo: listInfo(world, list, customerId) });

function listOfBody(call: Call) {
  const body = readRecord(call.request.body);
  return { body, list: ownList(call, readString(body.listId, 'listId')) };
}

function itemOfBody(call: Call) {
  const body = readRecord(call.request.body);
  const list = accessibleList(call, readString(body.listId, 'listId'));
  return { body, list, item: findItem(call, list, readString(body.id, 'id')) };
}

/** Leaves out the fields that weren't sent, so that the item keeps their values. */
function readChanges(item: StoredItem, body: Fields): ItemChanges {
  const { value, completed, quantity, note, listItemMetadata } = body;
  const changes: ItemChanges = {};
  if (value !== undefined) changes.name = readString(value, 'value');
  if (typeof completed === 'boolean') changes.completed = completed;
  if (quantity !== undefined) changes.quantity = typeof quantity === 'number' ? quantity : undefined;
  if (note !== undefined) changes.note = typeof note === 'string' ? note : undefined;
  if (listItemMetadata !== undefined) changes.metadata = mergeMetadata(item, readMetadata(listItemMetadata));
  return changes;
}

/**
 * Clients send back only entries with a `metadataId`. These replace all stored ones with an id; the entries without
 * one stay.
 */
const mergeMetadata = ({ metadata }: StoredItem, sent: readonly Metadata[]): readonly Metadata[] => [
  ...sent.filter(hasId),
  ...metadata.filter((entry) => !hasId(entry)),
];
const hasId = ({ metadataId }: Metadata): boolean => typeof metadataId === 'string' && metadataId !== '';

const readMetadata = (value: unknown): readonly Metadata[] =>
  readRecords(value, 'listItemMetadata').map((entry) => ({ ...entry, type: readString(entry.type, 'type') }));
