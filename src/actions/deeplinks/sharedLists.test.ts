import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { onInitNetworkListener } from '~/actions/connectivity/network';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { isUserSignedIn } from '~/actions/signIn/signIn';
import { allListsSelector, currentListIdSelector } from '~/sdk/state/list';
import { currentListInfoSelector } from '~/selectors/currentList';
import { getDisplayedListName } from '~/selectors/listNames';
import { shareListBannerMessageSelector } from '~/selectors/shareListBanner';
import { json } from '../../../dev/services/http';
import { storeList } from '../../../dev/services/lists/lists';
import { sendInvitation } from '../../../dev/services/lists/sharing';
import { ann, sam } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import type { Shareable } from '../../../dev/services/world';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { handleDeeplink } from './handleDeeplink';

const flags = { isSharedListDeeplinkEnabledSelector: true, isPermanentSharingDeepLinkEnabledSelector: true };

/** Sam has invited Ann to a list called "Picnic". */
async function startAppWithInvitation({
  isV2 = false,
  isOpen = true,
  changes = {} as Partial<Shareable>,
  isPermanent = true,
} = {}) {
  const app = await createTestApp({
    flags: { ...flags, isPermanentSharingDeepLinkEnabledSelector: isPermanent, isListSdkV2Enabled: isV2 },
    items: ['Milk'],
    isOpen,
  });
  const { world, time } = app;
  const addList = (listId: string, customerId = sam.customerId) =>
    storeList(
      { world, now: time.now, newId: () => `${listId}-link` },
      { listId, customerId, listName: 'Picnic', isDefault: false },
    );
  const picnic = addList('picnic');
  sendInvitation(picnic, 'invitation', changes);
  return { ...app, picnic, addList, openInvitation: () => app.do(handleDeeplink('app://list?shareid=invitation')) };
}

const title = ({ state }: { state: () => Parameters<typeof currentListInfoSelector>[0] }) =>
  getDisplayedListName(currentListInfoSelector(state()));
const joinRequests = (app: Awaited<ReturnType<typeof startAppWithInvitation>>) =>
  app.requests.filter(({ path }) => /getshareable|getlistitems|updatelistmetadata/.test(path));

test.each([false, true])('accepting an invitation adds the list permanently (v2 API: %s)', async (isV2) => {
  // A new device: nothing has been read yet.
  const app = await startAppWithInvitation({ isV2, isOpen: false });
  await app.do(isUserSignedIn());
  await app.do(onInitNetworkListener());
  await app.do(onStartPollingEvents());
  app.clearRequests();
  expect(await app.openInvitation()).toEqual({ shouldFetchListItems: false });
  expect(joinRequests(app).slice(0, 4)).toMatchObject([
    { path: expect.stringMatching(/getshareablebyid\/invitation$/) },
    {
      path: expect.stringMatching(/getlistitems\/picnic$/),
      headers: { 'x-crv-shareid-token': 'invitation', 'x-crv-access-token': 'unauthenticated' },
    },
    {
      method: 'PUT',
      body: {
        listMetadata: [{ upsertAction: { upsertStatus: 'COLLABORATOR_JOIN_ACTION', collaboratorCustomerId: '' } }],
      },
    },
    { path: expect.stringMatching(/getlistitems\/picnic$/), query: { isSharedList: 'true' } },
  ]);
  expect(shareListBannerMessageSelector(app.state())).toBe("You have joined Sam's Picnic");
  expect([app.picnic.collaboratorIds, title(app)]).toEqual([[ann.customerId], "Sam's Picnic"]);
  expect([...allListsSelector(app.state()).keys()].sort()).toEqual([ANNS_LIST, 'picnic']);
  await app.time.pass(60_000);
  expect(title(app)).toBe("Sam's Picnic");
  expect(app.banners).toEqual([]);
});

test('reports a joined list as joined even if its first read fails', async () => {
  const app = await startAppWithInvitation();
  app.setConditions(({ query }) => query.isSharedList === 'true', { rejection: json({}, 500) });
  await app.openInvitation();
  expect(shareListBannerMessageSelector(app.state())).toBe("You have joined Sam's Picnic");
  expect(title(app)).toBe("Sam's Picnic");
});

const joinResponse = (upsertStatus: string, more = {}) => ({
  rejection: json({
    listInfo: { listId: 'picnic' },
    listMetadata: [
      {
        type: 'com.corvane.norrashoppinglist.metadata.CollaboratorInfoContainer',
        upsertAction: { upsertStatus, ...more },
      },
    ],
  }),
});
const limit = (what: string) =>
  `Unable to join the list, because the total number of ${what} has reached the limit of 25.`;

test.each([
  ['NUMBER_OF_LISTS_PER_COLLABORATOR_LIMIT_EXCEEDED', {}, limit('joined lists'), ANNS_LIST],
  ['NUMBER_OF_COLLABORATORS_LIMIT_REACHED', {}, limit('collaborators on the list'), ANNS_LIST],
  ['SOMETHING_NEW', {}, 'Unable to join the list.', ANNS_LIST],
  ['ERROR_COLLABORATOR_IS_OWNER', {}, '', 'picnic'],
  ['FETCHED', { ownerCustomerId: sam.customerId, ownerListId: 'copy' }, '', 'picnic'],
  ['FETCHED', { ownerCustomerId: 'another', ownerListId: 'copy' }, '', 'copy'],
  ['ERROR_COLLABORATOR_IS_HOUSEHOLD_MEMBER', {}, '', 'copy'],
])('handles the response %s %j', async (status, more, banner, opened) => {
  const app = await startAppWithInvitation({ changes: { ownerListId: 'picnic#&&#copy' } });
  app.picnic.collaboratorIds = [ann.customerId];
  app.addList('copy', ann.customerId);
  app.setConditions('updatelistmetadata', joinResponse(status, more));
  app.setConditions(({ headers }) => headers['x-crv-shareid-token'] !== undefined, {
    rejection: json({ listInfo: { listId: 'picnic', listName: 'Picnic', shareType: 'SHARED_LIST', version: 1 } }),
  });
  await app.openInvitation();
  expect(shareListBannerMessageSelector(app.state())).toBe(banner);
  expect(currentListIdSelector(app.state())).toBe(opened);
});

test.each<[string, Parameters<typeof startAppWithInvitation>[0], string]>([
  ['for an expired invitation', { changes: { effectiveStatus: 'EXPIRED' } }, 'invitation_expired'],
  ['if joining is disabled', { isPermanent: false }, 'Open_webview'],
])('opens a web page %s', async (_, options, event) => {
  const app = await startAppWithInvitation(options);
  await app.openInvitation();
  expect(app.calls('APP_NAV')).toMatchObject([{ args: [expect.stringMatching(/\/nsl\/live\/invitation$/)] }]);
  expect(app.writes()).toEqual([]);
  expect(app.sent('logevents')).toContainEqual(expect.objectContaining({ eventName: event }));
});

test('opens the web page if the invitation cannot be looked up, but only shows a message offline', async () => {
  const app = await startAppWithInvitation();
  await app.connect(false);
  await app.openInvitation();
  expect(app.calls('APP_NAV')).toEqual([]);
  expect(shareListBannerMessageSelector(app.state())).toBe('Unable to join the list.');
  await app.connect(true);
  app.setConditions('getshareablebyid', { rejection: json({}, 500) }, 9);
  await app.openInvitation();
  expect(app.calls('APP_NAV')).toMatchObject([{ args: [expect.stringMatching(/\/nsl\/live\/invitation$/)] }]);
});

test('reports a failure if joining gets no response', async () => {
  const app = await startAppWithInvitation();
  app.setConditions('updatelistmetadata', { isRequestLost: true }, 2);
  await app.openInvitation();
  expect(shareListBannerMessageSelector(app.state())).toBe('Unable to join the list.');
  await app.time.pass(60_000);
  expect([app.picnic.collaboratorIds, currentListIdSelector(app.state())]).toEqual([[], ANNS_LIST]);
});

test('joins again if the owner has removed the customer from a list that is still stored here', async () => {
  const app = await startAppWithInvitation();
  app.picnic.collaboratorIds = [ann.customerId];
  await app.do(onFetchAllItems('Get_list_items'));
  app.picnic.collaboratorIds = [];
  await app.openInvitation();
  await app.time.pass(5_000);
  expect([app.picnic.collaboratorIds, title(app)]).toEqual([[ann.customerId], "Sam's Picnic"]);
  expect(shareListBannerMessageSelector(app.state())).toBe("You have joined Sam's Picnic");
});

const addItemButton = () => screen.getByRole('button', { name: /^Add Item/ });

test.each<[string, string, (app: TestApp) => unknown]>([
  ["Sam's Picnic", 'has only looked at the page', () => {}],
  ['Shopping List', 'is typing', () => fireEvent.click(addItemButton())],
  ['Shopping List', 'has completed an item', (app) => app.do(onCompleteOrRestore(app.item('Milk'), 0))],
  ['Pharmacy', 'has opened another list', (app) => app.do(onSwitchList('pharmacy'))],
])('an invitation that is accepted late shows %s if the customer %s', async (list, _, work) => {
  const app = await startAppWithInvitation();
  app.addList('pharmacy', ann.customerId).listName = 'Pharmacy';
  await app.do(onFetchAllItems('Get_list_items'));
  showScreen(app);
  app.setConditions('updatelistmetadata', { responseDelayMs: 8_000 });
  const joining = app.openInvitation();
  await act(() => app.time.pass(6_000));
  await act(async () => work(app));
  await act(() => joining);
  expect(screen.getByRole('alert').textContent).toBe("You have joined Sam's Picnic");
  expect(title(app)).toBe(list);
});

test.each([
  ['looked up', 'getshareablebyid', []],
  ['accepted', 'updatelistmetadata', [ann.customerId]],
])('an invitation has no effect for a customer who signs in while it is %s', async (_, slow, collaborators) => {
  const app = await startAppWithInvitation();
  app.setConditions(slow, { responseDelayMs: 5_000 });
  const joining = app.openInvitation();
  await app.time.pass(1_000);
  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  await joining;
  expect(app.picnic.collaboratorIds).toEqual(collaborators);
  expect([shareListBannerMessageSelector(app.state()), currentListIdSelector(app.state())]).toEqual(['', '']);
});

test("a customer doesn't join a list because the previous one has opened the invitation again", async () => {
  const app = await startAppWithInvitation();
  const party = app.addList('party', 'A1KIM');
  sendInvitation(party, 'party', {});
  const openInvitation = () => app.do(handleDeeplink('app://list?shareid=party'));
  await openInvitation();
  app.setConditions('getlistitems', { responseDelayMs: 5_000 });
  const opening = openInvitation();
  await app.time.pass(1_000);
  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  await opening;
  await app.time.pass(5_000);
  expect(party.collaboratorIds).toEqual([ann.customerId]);
});
