import { MetadataType } from '~/sdk/model/metadata';
import { type Call, json, type PublicCall } from '../http';
import { categories } from '../lists/categories';
import { accessibleList } from '../lists/lists';
import { changeLink, findShareable, joinList, removeCollaborator } from '../lists/sharing';
import { type Fields, readNumber, readRecord, readRecords, readString } from '../reading';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';
import { type CategoryOverride, find, type StoredList } from '../world';
import { collaboratorEntry, fullList, listInfo, overrideEntry } from './v1Responses';

export const sharingRoutes: Routes = {
  'PUT updatelistmetadata': (call) => {
    const body = readRecord(call.request.body);
    const listId = readString(readRecord(body.listInfo, 'listInfo').listId, 'listId');
    const [entry] = readRecords(body.listMetadata, 'listMetadata');
    const write = find(metadataWriters, String(entry?.type));
    if (!entry || !write) throw new ServiceError('invalidInput', `Entries of type ${entry?.type} can't be written`);
    const { list, written } = write(call, listId, entry);
    return json({ listInfo: listInfo(call.world, list, call.customerId), listMetadata: [written] });
  },
  'POST collaboration/shareable/upsert': (call) => {
    const { listId, action, shareableMetadata } = readRecord(
      readRecord(call.request.body).upsertRequest,
      'upsertRequest',
    );
    const list = accessibleList(call, readString(listId, 'listId'));
    const scope = readString(readRecord(shareableMetadata, 'shareableMetadata').scope, 'scope');
    return json({ shareableMetadata: changeLink(call, list, scope, readString(action, 'action')) });
  },
  'GET collaboration/getshareablebyid/*': ({ world }, shareId) => {
    const tarvinShareable = findShareable(world, shareId);
    if (!tarvinShareable) throw new ServiceError('invalidInput', 'No link has this share id');
    return json({ tarvinShareable });
  },
};

/** A list can also be read without signing in, with the share id of a link. */
export const publicSharingRoutes: Routes<PublicCall> = {
  'GET getlistitems/*': (call, listId) => {
    const { world, customerId } = call;
    const list =
      customerId === undefined ? listBehindLink(call, listId) : listOfCustomer({ ...call, customerId }, listId);
    return json(fullList(world, list, customerId));
  },
};

function listBehindLink({ world, request }: PublicCall, listId: string): StoredList {
  const shareable = findShareable(world, request.headers['x-crv-shareid-token'] ?? '');
  const list = find(world.lists, listId);
  if (!list || shareable?.ownerListId !== listId || shareable.effectiveStatus !== 'ACTIVE') {
    throw new ServiceError('notSignedIn', 'This list needs a valid access token or share id');
  }
  return list;
}

function listOfCustomer(call: Call, listId: string): StoredList {
  const list = accessibleList(call, listId);
  if (list.customerId !== call.customerId && call.request.query.isSharedList !== 'true') {
    throw new ServiceError('listNotFound', "Another customer's list must be read with isSharedList=true");
  }
  return list;
}

type Written = { list: StoredList; written: Fields };

const metadataWriters: Record<string, (call: Call, listId: string, entry: Fields) => Written> = {
  [MetadataType.CATEGORY_OVERRIDE_METADATA]: (call, listId, entry) => {
    const list = accessibleList(call, listId);
    return { list, written: overrideEntry(overrideCategory(call, list, entry)) };
  },
  [MetadataType.SHAREABLE_METADATA]: (call, listId, entry) => {
    const list = accessibleList(call, listId);
    const [shareable] = readRecords(entry.shareableInfoList, 'shareableInfoList');
    const changed = changeLink(
      call,
      list,
      readString(shareable?.scope, 'scope'),
      readString(shareable?.upsertStatus, 'upsertStatus'),
    );
    return { list, written: { ...entry, shareableInfoList: [changed] } };
  },
  [MetadataType.COLLABORATOR_METADATA]: (call, listId, entry) => {
    const action = readRecord(entry.upsertAction, 'upsertAction');
    // Don't check access to the list: a customer who joins has none yet.
    const list = find(call.world.lists, listId);
    if (!list) throw new ServiceError('listNotFound', `There is no list ${listId}`);
    const [collaboratorCustomerId, upsertStatus] = changeCollaborators(call, list, action);
    const upsertAction = { ...action, collaboratorCustomerId, upsertStatus };
    return { list, written: { ...collaboratorEntry(call.world, list), upsertAction } };
  },
};

function overrideCategory({ now, newId }: Call, list: StoredList, entry: Fields): CategoryOverride {
  const keyword = readString(entry.keyword, 'keyword').toLowerCase();
  const categoryId = readNumber(entry.categoryId, 'categoryId');
  if (!categories.some(({ id }) => id === categoryId))
    throw new ServiceError('invalidInput', 'There is no such category');
  const previous = list.categoryOverrides.find((override) => override.keyword === keyword);
  const override = {
    id: previous?.id ?? newId(),
    version: (previous?.version ?? 0) + 1,
    keyword,
    categoryId,
    createTime: now,
  };
  list.categoryOverrides = [...list.categoryOverrides.filter((other) => other !== previous), override];
  return override;
}

/** Returns the affected customer and the resulting status. */
function changeCollaborators(
  call: Call,
  list: StoredList,
  action: Fields,
): readonly [customerId: string, status: string] {
  const { customerId } = call;
  switch (action.upsertStatus) {
    case 'COLLABORATOR_JOIN_ACTION':
      return [customerId, joinList(call, list, readString(action.shareId, 'shareId'))];
    case 'COLLABORATOR_QUIT_ACTION':
      return [customerId, removeCollaborator(list, customerId)];
    case 'COLLABORATOR_REVOKED_ACTION': {
      if (list.customerId !== customerId)
        throw new ServiceError('notAllowed', 'Only the owner can remove collaborators');
      const collaborator = readString(action.collaboratorCustomerId, 'collaboratorCustomerId');
      return [collaborator, removeCollaborator(list, collaborator)];
    }
    default:
      throw new ServiceError('invalidInput', `Unknown collaborator action: ${action.upsertStatus}`);
  }
}
