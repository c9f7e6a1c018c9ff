import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { handleDeeplink } from '~/actions/deeplinks/handleDeeplink';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { featureStore } from '~/core/features/current';
import type { FeatureSelectorName } from '~/core/features/featureStore';
import { bannerManager } from '~/resources/notices';
import { currentListInfoSelector } from '~/selectors/currentList';
import { updateQVXMarketingState, updateShareListState } from '~/state/uiState';
import { sendInvitation } from '../../../dev/services/lists/sharing';
import { ann, friends, sam } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { touch } from '../../../dev/testing/touch';

const SAMS_LIST = `${sam.customerId}-shopping-list`;
const anonymous = { isSharingListWithLinkEnabledSelector: true, isUVZP2NewCXEnabledSelector: true };
const permanent = {
  isSharingListWithLinkEnabledSelector: true,
  isPermanentSharingNewCXEnabledSelector: true,
  isPermanentSharingDeepLinkEnabledSelector: true,
};

/** Ann's own list has three collaborators. She has also joined Sam's. Shows one of the two with the sharing sheet. */
async function showPageWithSharingSheet(flags: Partial<Record<FeatureSelectorName, boolean>>, listId = ANNS_LIST) {
  const app = await createTestApp({ flags, items: ['Milk'] });
  const { [ANNS_LIST]: annsList, [SAMS_LIST]: samsList } = app.world.lists;
  if (!annsList || !samsList) throw new Error('A list is missing');
  annsList.collaboratorIds = [sam, ...friends].map(({ customerId }) => customerId);
  samsList.collaboratorIds = [ann.customerId];
  await app.do(onFetchAllItems('Get_list_items'));
  await app.do(onSwitchList(listId));
  const { pass } = showScreen(app);
  await openSheet();
  const press = async (name: string | RegExp) => {
    fireEvent.click(screen.getByRole('button', { name }));
    await pass(2_000);
  };
  return { app, annsList, samsList, press, pass };
}

async function openSheet() {
  await act(async () => fireEvent.click(screen.getByTestId('share_list_button')));
}

const pressInAlert = (name: string) =>
  act(async () => fireEvent.click(within(screen.getByRole('alertdialog')).getByRole('button', { name })));
const banners = () => screen.queryAllByRole('alert').map(({ textContent }) => textContent);
const getLastSharedLink = ({ shared }: TestApp) => shared.at(-1)?.message.split(': ')[1];

test('creates a new link for the next invitation after the old one was turned off', async () => {
  const { app, annsList, press, pass } = await showPageWithSharingSheet(anonymous);
  screen.getByText('Not shared yet');
  await press(/^Invite others/);
  const first = getLastSharedLink(app);
  expect(screen.queryByRole('dialog')).toBeNull();

  await openSheet();
  screen.getByText(/^Shared \d+\/\d+\/\d{4} at /);
  await press(/^Turn off list sharing/);
  await pressInAlert('Cancel');
  expect(banners()).toEqual([]);
  await press(/^Turn off list sharing/);
  await pressInAlert('Turn off');
  await pass(2_000);
  expect(banners()).toEqual(['Link Deleted. Your list privacy is now private.']);
  screen.getByText('Not shared yet');

  await press(/^Invite others/);
  const { shareUrl } = annsList.shareables.find(({ scope }) => scope === 'LIST_ANONYMOUS_READ_ADD') ?? {};
  expect(getLastSharedLink(app)).toBe(shareUrl);
  expect(getLastSharedLink(app)).not.toBe(first);
});

test('creates and copies a read-only link, and deletes it after a confirmation', async () => {
  const { app, annsList, press, pass } = await showPageWithSharingSheet({ isSharingListWithLinkEnabledSelector: true });
  const getLink = () => annsList.shareables.find(({ scope }) => scope === 'LIST_READ');
  for (const button of [/^Create Link/, /^Copy Link/]) {
    await press(button);
    expect(app.shared.pop()?.message).toContain(getLink()?.shareUrl);
    expect(screen.queryByRole('dialog')).toBeNull();
    await openSheet();
  }

  await press(/^Delete Link/);
  await pressInAlert('Cancel');
  expect(getLink()?.shareStatus).toBe('SHARED');
  await press(/^Delete Link/);
  await pressInAlert('Delete Link');
  await pass(2_000);
  expect(getLink()?.shareStatus).toBe('NEW');
  expect(banners()).toEqual(['Link Deleted. Your list privacy is now private.']);
  screen.getByRole('button', { name: /^Create Link/ });
});

test('the sheet closes once an invitation or a copy was shared, and shows an error if the list has no link', async () => {
  const { app, annsList, press } = await showPageWithSharingSheet(permanent);
  await press(/^Share - Invite/);
  expect(getLastSharedLink(app)).toMatch(/^https:/);
  expect(screen.queryByRole('dialog')).toBeNull();

  await openSheet();
  await press(/^Send a copy/);
  expect(app.shared.at(-1)?.message).toContain('Milk');
  expect(screen.queryByRole('dialog')).toBeNull();

  annsList.shareables = [];
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  await openSheet();
  await press(/^Share - Invite/);
  expect(banners()).toEqual(['Sharing failed, please try again.']);
  screen.getByRole('dialog');
});

test('two quick taps share the list once', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const { pass } = showScreen(app);
  for (let tap = 0; tap < 2; tap++) fireEvent.click(screen.getByTestId('share_list_button'));
  await pass(1_000);
  expect(app.shared).toHaveLength(1);
});

test('says that turning off the link failed while offline', async () => {
  const { app, press, pass } = await showPageWithSharingSheet(permanent);
  await act(() => app.connect(false));
  await press(/^Disable Share Link/);
  await pressInAlert('Turn off');
  await pass(2_000);
  expect(banners()).toContain('Failed to delete, please try deleting again.');
  screen.getByRole('button', { name: /^Disable Share Link/ });
});

test('the owner can remove collaborators one by one, and sees an error if that fails', async () => {
  const now = Date.now();
  vi.setSystemTime(now);
  const { app, press, pass } = await showPageWithSharingSheet(permanent);
  await press(/^Remove collaborator Sam Okafor/);
  expect(screen.getAllByLabelText(/^Collaborator name: /).map(({ textContent }) => textContent?.slice(1))).toEqual(
    friends.map(({ fullName }) => fullName),
  );
  // Mia's row has just moved up, so this tap was meant for Sam's.
  touch(screen.getByRole('button', { name: /^Remove collaborator Mia/ }));
  await pass(2_000);
  screen.getByText('Mia Lindholm');

  vi.setSystemTime(now + 1_000);
  app.setConditions('updatelistmetadata', { rejection: { status: 500, headers: {}, body: 'UnknownFailure' } });
  await press(/^Remove collaborator Mia/);
  await screen.findByText('Unable to remove collaborator from list, please try again.');
  expect(screen.queryByRole('dialog')).toBeNull();
  await pass(1_000);
  expect(app.sent('logdebugdata').at(-1)).toMatchObject({ eventName: 'Remove collaborator from list failure' });
});

test('a guest sees the collaborators, and gets back to their own list after leaving', async () => {
  const { app, press } = await showPageWithSharingSheet(permanent, SAMS_LIST);
  screen.getByLabelText('Collaborator name: Ann Lindqvist');
  expect(screen.queryByRole('button', { name: /^(Remove collaborator|Disable Share Link)/ })).toBeNull();
  await press(/^Leave Shopping List/);
  await screen.findByText("You have left Sam Okafor's Shopping List");
  expect(currentListInfoSelector(app.state())?.listId).toBe(ANNS_LIST);
});

test.each<[RegExp, string, string, string?]>([
  [/^Leave Shopping List/, 'getlistitems', SAMS_LIST],
  [/^Leave Shopping List/, 'updatelistmetadata', SAMS_LIST],
  [/^Remove collaborator Mia/, 'updatelistmetadata', ANNS_LIST],
  [/^Disable Share Link/, 'updatelistmetadata', ANNS_LIST, 'Turn off'],
])('shows the next customer no outcome of %s while %s is slow', async (name, route, listId, confirm) => {
  const { app, press, pass } = await showPageWithSharingSheet(permanent, listId);
  app.setConditions(route, { responseDelayMs: 3_000 });
  await press(name);
  if (confirm) await pressInAlert(confirm);
  app.settings.user = { name: 'sam', isSolvo: false };
  await act(() => app.do(onUserSignedIn()));
  await pass(5_000);
  expect(banners()).toEqual([]);
});

test('says only once that a guest has left the list, even if it disappears later', async () => {
  const { app, press } = await showPageWithSharingSheet(permanent, SAMS_LIST);
  app.setConditions('getlistitems', { rejection: { status: 500, headers: {}, body: 'UnknownFailure' } });
  await press(/^Leave Shopping List/);
  await screen.findByText("You have left Sam Okafor's Shopping List");
  expect(currentListInfoSelector(app.state())?.listId).toBe(SAMS_LIST);
  const renderBanner = vi.spyOn(bannerManager, 'renderBanner');
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  expect(currentListInfoSelector(app.state())?.listId).toBe(ANNS_LIST);
  expect(renderBanner).not.toHaveBeenCalled();
});

test.each([
  ['Sam Okafor', "You have left Sam Okafor's Shopping List"],
  ['', 'You have left the Shopping List'],
])('closes the sheet when the list of "%s" disappears, and says "%s"', async (name, message) => {
  const { app, samsList, pass } = await showPageWithSharingSheet(permanent, SAMS_LIST);
  Object.assign(app.world.customers[sam.customerId] ?? {}, { name });
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  samsList.collaboratorIds = [];
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  await pass(1_000);
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(banners()).toEqual([message]);
});

test('says only that the customer has joined if an old invitation opens a list that they were removed from', async () => {
  const app = await createTestApp({ flags: { ...permanent, isSharedListDeeplinkEnabledSelector: true } });
  const { [SAMS_LIST]: samsList } = app.world.lists;
  if (!samsList) throw new Error("Sam's list is missing");
  sendInvitation(samsList, 'invitation', {});
  samsList.collaboratorIds = [ann.customerId];
  await app.do(onFetchAllItems('Get_list_items'));
  samsList.collaboratorIds = [];
  const { pass } = showScreen(app);
  const renderBanner = vi.spyOn(bannerManager, 'renderBanner').mockClear();
  await act(() => app.do(handleDeeplink('app://list?shareid=invitation')));
  await pass(5_000);
  expect(renderBanner.mock.calls.map(([{ message }]) => message)).toEqual(["You have joined Sam's List"]);

  samsList.collaboratorIds = [];
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  expect(banners()).toEqual(["You have left Sam Okafor's Shopping List"]);
});

test('shows no message if joined lists disappear because their feature was turned off', async () => {
  const { app } = await showPageWithSharingSheet(permanent, SAMS_LIST);
  vi.spyOn(featureStore(), 'isPermanentSharingDeepLinkEnabledSelector').mockReturnValue(false);
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  expect(currentListInfoSelector(app.state())?.listId).toBe(ANNS_LIST);
  expect(banners()).toEqual([]);
});

test('shows the outcome of a join link, and opens the sheet for a marketing link once a list is loaded', async () => {
  const app = await createTestApp({ flags: { ...permanent, isQVXMarketingEnabledSelector: true }, isOpen: false });
  app.store.dispatch(updateQVXMarketingState('GW'));
  app.store.dispatch(updateShareListState('Picnic', 'JOIN_LIST_SUCCESS'));
  const { pass } = showScreen(app);
  expect(banners()).toContain('You have joined Picnic');
  expect(screen.queryByRole('dialog')).toBeNull();
  await act(() => app.do(onFetchAllItems('Get_list_items')));
  await pass(1_000);
  within(screen.getByRole('dialog')).getByRole('button', { name: /^Share - Invite/ });
  expect(app.sent('logevents')).toContainEqual(
    expect.objectContaining({ eventName: 'click_share_ingress_marketing', ingressType: 'GW' }),
  );
});
