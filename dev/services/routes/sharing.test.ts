import { expect, test } from 'vitest';
import { MetadataType } from '~/sdk/model/metadata';
import { ann as annsAccount, sam as samsAccount } from '../people';
import { ANNS_LIST, createTestClients, itemNamed } from '../testClients';

const collaboratorWrite = (upsertStatus: string, more = {}) => ({
  listInfo: { listId: ANNS_LIST },
  listMetadata: [{ type: MetadataType.COLLABORATOR_METADATA, upsertAction: { upsertStatus, ...more } }],
});
const statusOf = (upsertStatus: string, collaboratorCustomerId = samsAccount.customerId) => ({
  status: 200,
  body: { listMetadata: [{ upsertAction: { upsertStatus, collaboratorCustomerId } }] },
});

function createInvitedClients() {
  const clients = createTestClients();
  const invitation = clients.world.lists[ANNS_LIST]?.shareables.find(({ scope }) => scope === 'LIST_PERMANENT_SHARING');
  const shareId = invitation?.shareId ?? '';
  return { ...clients, shareId, join: collaboratorWrite('COLLABORATOR_JOIN_ACTION', { shareId }) };
}

test('an invitation lets a customer read the list, join it and change it', () => {
  const { ann, sam, world, shareId, join } = createInvitedClients();
  expect(sam(`GET collaboration/getshareablebyid/${shareId}`).body).toMatchObject({
    tarvinShareable: { ownerListId: ANNS_LIST, ownerCustomerId: annsAccount.customerId, effectiveStatus: 'ACTIVE' },
  });
  const byLink = { 'x-crv-access-token': 'unauthenticated', 'x-crv-shareid-token': shareId };
  expect(sam(`GET getlistitems/${ANNS_LIST}`, undefined, byLink).body).toMatchObject({
    listInfo: { listId: ANNS_LIST },
  });

  expect(sam('PUT updatelistmetadata', join)).toMatchObject(statusOf('CREATED'));
  expect(sam('PUT updatelistmetadata', join)).toMatchObject(statusOf('FETCHED'));
  expect(ann('PUT updatelistmetadata', join)).toMatchObject(
    statusOf('ERROR_COLLABORATOR_IS_OWNER', annsAccount.customerId),
  );

  sam(`POST addlistitem/${ANNS_LIST}`, { value: 'Milk' });
  ann('PUT updatelistitem', { id: itemNamed(world, 'Milk').itemId, listId: ANNS_LIST, completed: true });
  expect(sam(`GET getlistitems/${ANNS_LIST}?isSharedList=true`).body).toMatchObject({
    listInfo: { shareType: 'SHARED_LIST', customerName: annsAccount.fullName },
    listItems: [{ value: 'Milk', completed: true }],
  });
  expect(sam('GET getlistitems').body).not.toHaveProperty(ANNS_LIST);
  expect(sam('GET getlistitems?listRelationFilter=ALL_LISTS').body).toHaveProperty(ANNS_LIST);
  expect(sam('POST v2/lists/fetch', {}).body).toMatchObject({
    listInfoList: [{}, { listId: ANNS_LIST, listType: 'LIST' }],
  });
});

test.each([
  ['leaves', 'sam', collaboratorWrite('COLLABORATOR_QUIT_ACTION')],
  [
    'is removed by the owner',
    'ann',
    collaboratorWrite('COLLABORATOR_REVOKED_ACTION', { collaboratorCustomerId: samsAccount.customerId }),
  ],
] as const)('a collaborator who %s can no longer change the list, and a retry succeeds', (_, who, write) => {
  const clients = createInvitedClients();
  clients.sam('PUT updatelistmetadata', clients.join);
  expect(clients[who]('PUT updatelistmetadata', write)).toMatchObject(statusOf('UPDATED'));
  expect(clients[who]('PUT updatelistmetadata', write)).toMatchObject(statusOf('UPDATED'));
  expect(clients.sam(`POST v2/lists/${ANNS_LIST}/items`, { items: [] }).status).toBe(403);
});

test('deactivating an invitation ends its link and removes the collaborators', () => {
  const { ann, sam, shareId, join } = createInvitedClients();
  sam('PUT updatelistmetadata', join);
  const changeLink = (upsertStatus: string) =>
    ann('PUT updatelistmetadata', {
      listInfo: { listId: ANNS_LIST },
      listMetadata: [
        {
          type: MetadataType.SHAREABLE_METADATA,
          shareableInfoList: [{ scope: 'LIST_PERMANENT_SHARING', upsertStatus }],
        },
      ],
    }).body;
  const shared = { shareId, shareStatus: 'SHARED', upsertStatus: 'UPDATED' };
  expect(changeLink('SHARE_ACTION')).toMatchObject({ listMetadata: [{ shareableInfoList: [shared] }] });
  const renewed = {
    shareId: expect.not.stringMatching(shareId),
    shareStatus: 'NEW',
    lastSharedAt: null,
    upsertStatus: 'UPDATED_AND_RENEWED',
  };
  expect(changeLink('DEACTIVATE_LINKS_ACTION')).toMatchObject({ listMetadata: [{ shareableInfoList: [renewed] }] });

  expect(sam(`POST v2/lists/${ANNS_LIST}/items`, { items: [] }).status).toBe(403);
  expect(sam('PUT updatelistmetadata', join).status).toBe(400);
  expect(sam(`GET collaboration/getshareablebyid/${shareId}`).status).toBe(400);
});

test("a customer's category for a word replaces the previous one", () => {
  const { ann } = createTestClients();
  const choose = (keyword: string, categoryId: number) =>
    ann('PUT updatelistmetadata', {
      listInfo: { listId: ANNS_LIST },
      listMetadata: [{ type: MetadataType.CATEGORY_OVERRIDE_METADATA, keyword, categoryId, version: 0 }],
    });
  choose('Milk', 1);
  expect(choose('milk', 2).body).toMatchObject({ listMetadata: [{ keyword: 'milk', categoryId: 2, version: 2 }] });
  expect(choose('milk', 99).status).toBe(400);
  const { body } = ann('POST v2/lists/fetch', { listAttributesToAggregate: [{ type: 'categoryOverride' }] });
  expect(body).toMatchObject({
    listInfoList: [
      { aggregatedAttributes: { categoryOverride: expect.stringMatching(/^\[\{[^{]*"encryptedKeyword":"milk"\}\]$/) } },
    ],
  });
});
