import { expect, test } from 'vitest';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import type { AppThunk } from '~/actions/thunk';
import type { ShareResult } from '~/platform/interfaces';
import type { ListItem } from '~/sdk/model/lists';
import { currentListShareableResourceSelector } from '~/selectors/listMetadata';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import { deleteShareLink } from './links';
import { copyListForSending, sendListShareItemComparator, shareListLinkForCollaboration } from './sendList';
import { shareList, shareListWithLink } from './shareList';

const problem = 'There was a problem with your\nrequest, please try again later';
const localized = 'There was a problem with your request, please try again later';

const sheetResults = {
  shared: async () => ({ outcome: 'shared', target: 'com.example.mail' }),
  dismissed: async () => ({ outcome: 'dismissed' }),
  unreported: async () => ({ outcome: 'unreported' }),
  copied: async () => ({ outcome: 'copied' }),
  unknown: async () => ({ outcome: 'unknown' }),
  failed: async () => {
    throw new Error('no');
  },
} satisfies Record<string, () => Promise<ShareResult>>;
type SheetResult = keyof typeof sheetResults;

/** Shares, and returns the actions, events and messages that resulted. */
async function share(app: TestApp, action: AppThunk<Promise<void>>) {
  app.actions.splice(0);
  app.clearRequests();
  const failure = await app.do(action).then(
    () => undefined,
    (reason: unknown) => reason,
  );
  const prefix = 'SHARE_LIST_';
  return {
    failure,
    actions: app.actions.filter((type) => type.startsWith(prefix)).map((type) => type.slice(prefix.length)),
    events: app
      .sent('logevents')
      .map((body) => String(Object(body).eventName))
      .filter((name) => /share|link|invite/i.test(name)),
    banners: app.banners,
  };
}
const withSheetResult = (result: SheetResult) => ({ openShareSheet: () => sheetResults[result]() });

test.each<[SheetResult, { actions: string; events: string[]; banners?: string[] }]>([
  ['shared', { actions: 'CLICK SUCCESS COMPLETE', events: ['click', 'click_success'] }],
  ['dismissed', { actions: 'CLICK DISMISS COMPLETE', events: ['click', 'dismiss'] }],
  ['unreported', { actions: 'CLICK COMPLETE', events: ['click', 'click_success'] }],
  [
    'copied',
    {
      actions: 'CLICK COMPLETE',
      events: ['click', 'click_success'],
      banners: ['Copied. You can paste it anywhere.'],
    },
  ],
  ['unknown', { actions: 'CLICK FAIL', events: ['click', 'click_failure'], banners: [problem] }],
  ['failed', { actions: 'CLICK FAIL', events: ['click', 'click_failure'], banners: [problem] }],
])('shares the open items as text, newest first: %s', async (result, { actions, events, banners = [] }) => {
  const app = await createTestApp({ items: ['Milk', 'Eggs'], ...withSheetResult(result) });
  await app.do(onCompleteOrRestore(app.item('Eggs'), 0));
  await app.do(onAddItemKeyword('Rice', app.list().listInfo.listId));
  const title = 'Norra Shopping List';
  expect(await share(app, shareList())).toEqual({
    failure: undefined,
    actions: actions.split(' '),
    events: events.map((name) => `Share_list_${name}`),
    banners,
  });
  expect(app.shared).toEqual([{ title, subject: title, message: "Ann's Norra Shopping List\n\n1. Rice\n2. Milk" }]);
});

test('shares nothing if the host cannot name the customer', async () => {
  const app = await createTestApp({ items: ['Milk'], host: { modules: { AUTH: { getUserInfoAsync: undefined } } } });
  await app.do(shareList());
  expect([app.shared, app.banners]).toEqual([[], [problem]]);
});

test.each<[SheetResult, { failure?: unknown; actions: string; events: string[]; banners?: string[] }]>([
  ['shared', { actions: 'CLICK SUCCESS COMPLETE', events: ['click_success'] }],
  ['dismissed', { failure: 'Cancel sharing', actions: 'CLICK DISMISS COMPLETE', events: ['dismiss'] }],
  [
    'failed',
    {
      failure: new Error('error list sharing'),
      actions: 'CLICK FAIL COMPLETE',
      events: ['click_failure'],
      banners: [localized],
    },
  ],
])('sends a copy sorted by category, and rejects if it was not sent: %s', async (result, expected) => {
  const app = await createTestApp({ items: ['Milk', 'Apples'], ...withSheetResult(result) });
  await app.do(onAddItemKeyword('Butter', app.list().listInfo.listId));
  expect(await share(app, copyListForSending())).toEqual({
    failure: expected.failure,
    actions: expected.actions.split(' '),
    events: expected.events.map((name) => `Share_list_${name}`),
    banners: expected.banners ?? [],
  });
  expect(app.shared[0]?.message).toBe('Here is a copy of my Norra List:\n\n- Butter\n- Milk\n- Apples');
});

test('sorts items without a category to the end of a copy', () => {
  const item = (categoryValue: string, createdDateTime: number) => ({ categoryValue, createdDateTime }) as ListItem;
  const items = [item('', 1), item('Produce', 1), item('', 2), item('Dairy', 1)];
  expect(items.sort(sendListShareItemComparator)).toEqual([
    item('Dairy', 1),
    item('Produce', 1),
    item('', 2),
    item('', 1),
  ]);
});

const linkOf = (app: TestApp, scope: string) => {
  const container = currentListShareableResourceSelector(app.state()).get(scope);
  return { container, link: container?.shareableInfoList[0] };
};

test.each([
  ['LIST_ANONYMOUS_READ_ADD', ['Send_link_to_list', 'Send_link_to_list_success']],
  ['LIST_PERMANENT_SHARING', ['click_invite_collaborators', 'click_invite_collaborators_success']],
])('sends a link of %s with an invitation, and marks it as shared', async (scope, events) => {
  const app = await createTestApp({ flags: { isUVZP2NewCXEnabledSelector: true } });
  const { container, link } = linkOf(app, scope);
  const effects = await share(app, shareListLinkForCollaboration(container));
  expect(effects.events.sort()).toEqual(['Share_status_update_success', ...events].sort());
  expect(app.shared).toEqual([
    { title: 'Norra Shopping List', message: `I'd like to share my shopping list with you: ${link?.shareUrl}` },
  ]);
  expect(linkOf(app, scope).link).toMatchObject({ shareStatus: 'SHARED', shareId: link?.shareId });
});

test('shares the read-only link, shares it again after it was turned off, and also shares it offline', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  const first = await share(app, shareListWithLink());
  expect(first.events).toEqual(expect.arrayContaining(['First_live_share', 'First_live_share_success']));
  expect(app.shared[0]?.message).toBe(
    `Ann's Norra Shopping List\n\n1. Milk\n\n${linkOf(app, 'LIST_READ').link?.shareUrl}`,
  );
  expect((await share(app, shareListWithLink())).events).toContain('Repeat_live_share');
  await app.do(deleteShareLink(undefined));
  expect((await share(app, shareListWithLink())).events).toContain('First_live_share_after_delete');
  await app.connect(false);
  app.clearRequests();
  await share(app, shareListWithLink());
  expect([app.shared.length, app.writes()]).toEqual([4, []]);
});
