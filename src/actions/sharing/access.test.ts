import { expect, test } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { allListsSelector } from '~/sdk/state/list';
import {
  currentListCollaboratorInfoListSelector,
  currentListShareableResourceSelector,
} from '~/selectors/listMetadata';
import { text } from '../../../dev/services/http';
import { ann, friends, sam } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { createTestApp } from '../../../dev/testing/testApp';
import { leaveList, removeCollaboratorFromList } from './collaborators';
import { deleteShareLink } from './links';

const SAMS_LIST = `${sam.customerId}-shopping-list`;
const flags = {
  isPermanentSharingNewCXEnabledSelector: true,
  isPermanentSharingDeepLinkEnabledSelector: true,
  isUVZP2NewCXEnabledSelector: true,
};

/** Ann's list with its collaborators, and Sam's list that she has joined. */
async function aSharedHousehold(isListSdkV2Enabled = false) {
  const app = await createTestApp({ flags: { ...flags, isListSdkV2Enabled }, items: ['Milk'] });
  const { [ANNS_LIST]: anns, [SAMS_LIST]: sams } = app.world.lists;
  if (!anns || !sams) throw new Error('A list is missing');
  anns.collaboratorIds = [sam, ...friends].map(({ customerId }) => customerId);
  sams.collaboratorIds = [ann.customerId];
  const fetch = () => app.do(onFetchAllItems('Get_list_items'));
  await fetch();
  app.clearRequests();
  const collaborators = () =>
    currentListCollaboratorInfoListSelector(app.state()).map(({ collaboratorCustomerId }) => collaboratorCustomerId);
  return { ...app, anns, sams, fetch, collaborators };
}

const linkOf = ({ state }: Awaited<ReturnType<typeof createTestApp>>) =>
  currentListShareableResourceSelector(state()).get('LIST_PERMANENT_SHARING');

test('removes only the selected one of three collaborators', async () => {
  const app = await aSharedHousehold();
  await app.do(removeCollaboratorFromList({ collaboratorCustomerId: sam.customerId }));
  expect(app.sent('updatelistmetadata')).toMatchObject([
    {
      listMetadata: [
        { upsertAction: { upsertStatus: 'COLLABORATOR_REVOKED_ACTION', collaboratorCustomerId: sam.customerId } },
      ],
    },
  ]);
  expect(app.collaborators()).toEqual(friends.map(({ customerId }) => customerId));
});

test.each([false, true])('leaving a list removes it and opens the default one (v2: %s)', async (isV2) => {
  const app = await aSharedHousehold(isV2);
  await app.do(onSwitchList(SAMS_LIST));
  await app.do(leaveList());
  expect(app.sams.collaboratorIds).toEqual([]);
  expect([...allListsSelector(app.state()).keys()]).toEqual([ANNS_LIST]);
  expect(app.list().listInfo.listId).toBe(ANNS_LIST);
});

test.each([false, true])('opens another list if the owner removes the customer (v2: %s)', async (isV2) => {
  const app = await aSharedHousehold(isV2);
  await app.do(onSwitchList(SAMS_LIST));
  await app.do(onStartPollingEvents());
  app.sams.collaboratorIds = [];
  await app.time.pass(11_000);
  expect(app.list().listInfo.listId).toBe(ANNS_LIST);
  expect(app.banners).toEqual([]);
});

test('turning off an invitation replaces it by a new one and removes the collaborators', async () => {
  const app = await aSharedHousehold();
  const before = linkOf(app);
  await app.do(deleteShareLink(before));
  const [link] = linkOf(app)?.shareableInfoList ?? [];
  expect(link).toMatchObject({ shareStatus: 'NEW', lastSharedAt: null });
  expect(link?.shareId).not.toBe(before?.shareableInfoList[0]?.shareId);
  expect(app.collaborators()).toEqual([]);
});

test('rejects removals while offline, and does not send them later', async () => {
  const app = await aSharedHousehold();
  const link = linkOf(app);
  const [{ shareId } = {}] = link?.shareableInfoList ?? [];
  await app.connect(false);
  await expect(app.do(deleteShareLink(link))).rejects.toThrow('NetworkFailure');
  const [, mia] = app.collaborators();
  await expect(app.do(removeCollaboratorFromList({ collaboratorCustomerId: mia ?? '' }))).rejects.toThrow();
  await app.do(onSwitchList(SAMS_LIST));
  await expect(app.do(leaveList())).rejects.toThrow();

  await app.connect(true);
  await app.time.pass(60_000);
  expect(app.sams.collaboratorIds).toEqual([ann.customerId]);
  expect(app.anns.collaboratorIds).toContain(mia);
  expect(app.anns.shareables.map((shareable) => shareable.shareId)).toContain(shareId);
});

test.each([false, true])(
  'leaves a list although a change made offline waits for its next try (v2: %s)',
  async (isV2) => {
    const app = await aSharedHousehold(isV2);
    await app.do(onSwitchList(SAMS_LIST));
    await app.connect(false);
    await app.do(onAddItemKeyword('Tea', SAMS_LIST));
    app.setConditions(SAMS_LIST, { rejection: text('Service Unavailable', 503) });
    await app.connect(true);
    await app.do(leaveList());
    expect(app.sams.collaboratorIds).toEqual([]);
    expect(Object.values(app.sams.items)).toMatchObject([{ name: 'Tea' }]);
  },
);
