import { expect, test } from 'vitest';
import type { ListContainer } from '~/sdk/model/lists';
import { type ListMetadata, MetadataType } from '~/sdk/model/metadata';
import { text } from '../../../../dev/services/http';
import { ann, sam } from '../../../../dev/services/people';
import type { NetworkConditions } from '../../../../dev/simulation/services';
import { createTestPhone, type TestPhone } from '../../../../dev/testing/testPhone';

const SCOPE = 'LIST_PERMANENT_SHARING';
const common = { createTime: 0, createClientIdentity: 'test' };

/** Ann's phone, Ann's list with Sam as a collaborator, and Sam's own list with a link to it. */
async function household(online = true) {
  const phone = await createTestPhone({ online });
  const { lists } = phone.services.world;
  const [annsList, samsList] = [ann, sam].map(({ customerId }) => {
    const list = Object.values(lists).find((other) => other.customerId === customerId);
    if (!list) throw new Error(`${customerId} has no list`);
    return list;
  });
  if (!annsList || !samsList) throw new Error('Ann or Sam has no list');
  annsList.collaboratorIds = [sam.customerId];
  const shareId = samsList.shareables.find(({ scope }) => scope === SCOPE)?.shareId ?? '';
  return { phone, annsList, samsList, shareId };
}

const request = (phone: TestPhone, entry: ListMetadata): ListContainer => ({
  listInfo: phone.list().listInfo,
  listMetadata: [entry],
});

const removeSam = (phone: TestPhone) => {
  const upsertAction = { upsertStatus: 'COLLABORATOR_REVOKED_ACTION', collaboratorCustomerId: sam.customerId };
  const entry = { type: MetadataType.COLLABORATOR_METADATA, ...common, upsertAction };
  return phone.do(() => phone.listSdk.deleteListCollaboratorAsync(request(phone, entry), 'click_remove'));
};
const disableLink = (phone: TestPhone) => {
  const shareableInfoList = [{ scope: SCOPE, upsertStatus: 'DEACTIVATE_LINKS_ACTION' }];
  const entry = { type: MetadataType.SHAREABLE_METADATA, ...common, shareableInfoList };
  return phone.do(() => phone.listSdk.deleteShareLinkAsync(request(phone, entry), 'click_disable'));
};

test.each<[string, boolean, Partial<NetworkConditions>[]]>([
  ['while offline', false, []],
  ['after a request without a response', true, [{ isRequestLost: true }, { isRequestLost: true }]],
  ['after an unreadable rejection', true, [{ rejection: text('42', 400) }]],
])('removes no collaborator and no link later if it has failed %s', async (_, online, conditions) => {
  for (const change of [removeSam, disableLink]) {
    const { phone, annsList } = await household(online);
    const before = structuredClone(annsList);
    phone.conditions.push(...conditions);
    // Offline the result is empty, which the app reports as a failure.
    expect(await change(phone)).toSatisfy((result) => result === undefined || result instanceof Error);
    await phone.restart();
    await phone.goOnline();
    expect(annsList).toEqual(before);
  }
});

test.each<[string, boolean, (phone: TestPhone) => void, unknown, boolean]>([
  ['joins a list', true, () => {}, expect.objectContaining({ listMetadata: expect.anything() }), true],
  ['gives up offline, and does not join later', false, () => {}, undefined, false],
  [
    'does not join later after a request without a response',
    true,
    (phone) => phone.conditions.push({ isRequestLost: true }, { isRequestLost: true }),
    new Error('NetworkFailure'),
    false,
  ],
])('joining a list: %s', async (_, online, setUp, result, isJoined) => {
  const { phone, samsList, shareId } = await household(online);
  setUp(phone);
  const upsertAction = { upsertStatus: 'COLLABORATOR_JOIN_ACTION', shareId, collaboratorCustomerId: '' };
  const entry = { type: MetadataType.COLLABORATOR_METADATA, ...common, upsertAction };
  const { listInfo } = phone.list();
  const container = { listInfo: { ...listInfo, listId: samsList.listId }, listMetadata: [entry] };
  expect(await phone.do(() => phone.listSdk.addListCollaboratorAsync(container, 'join'))).toEqual(result);
  await phone.goOnline();
  expect(samsList.collaboratorIds).toEqual(isJoined ? [ann.customerId] : []);
});

test("a read with a share id replaces the customer's own access, for that read only", async () => {
  const { phone, samsList, shareId } = await household();
  const read = (...more: [query?: Record<string, boolean>, shareId?: string]) =>
    phone.do(() =>
      phone.listSdk.getListItemsByListIdForSharingAsync(samsList.listId, 'get_list', null, null, null, ...more),
    );
  expect(await read({}, shareId)).toMatchObject({ listInfo: { listId: samsList.listId } });
  expect(phone.store.getState().list.allLists.has(samsList.listId)).toBe(true);
  samsList.collaboratorIds = [ann.customerId];
  await read({ isSharedList: true });
  const reads = phone.requests.filter(({ path }) => path.includes('getlistitems'));
  expect(reads).toMatchObject([
    { query: {}, headers: { 'x-crv-access-token': 'unauthenticated', 'x-crv-shareid-token': shareId } },
    { query: { isSharedList: 'true' }, headers: { 'x-crv-access-token': ann.accessToken } },
  ]);
  expect(reads[1]?.headers).not.toHaveProperty('x-crv-shareid-token');
});
