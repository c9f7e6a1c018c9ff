import { beforeEach, expect, test } from 'vitest';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import type { ShareAnswer, SharedText, ShareSheet } from '~/platform/ports';
import { initLocalizedResources } from '~/resources/current';
import { bannerManager } from '~/resources/notices';
import type { ListInfo } from '~/sdk/model/lists';
import { getDisplayedListName } from '~/selectors/listNames';
import { anApp } from '../../dev/simulation/anApp';
import { formatForSharing } from './listText';
import { shareList } from './shareList';

beforeEach(() => initLocalizedResources('en_US'));

const fromSam = { shareType: 'SHARED_LIST', customerName: 'Sam Smith' };

test.each([
  ['the own default list, whatever it is called', { defaultList: true, listName: 'Groceries' }, 'Shopping List'],
  ["somebody else's default list", { defaultList: true, ...fromSam }, "Sam's List"],
  ['a list of somebody else', { listName: 'Picnic', ...fromSam }, "Sam's Picnic"],
  ['… whose name is long', { listName: 'Picnic', ...fromSam, customerName: ` ${'x'.repeat(21)} ` }, "xxx...'s Picnic"],
  ['… who is not named', { listName: 'Picnic', shareType: 'SHARED_LIST' }, 'Picnic'],
  ['an own list', { listName: 'Picnic', customerName: 'Ann' }, 'Picnic'],
  ['a list without a name', { ...fromSam }, 'Shopping List'],
])('%s', (_, info, title) => {
  expect(getDisplayedListName(info as unknown as ListInfo, 3)).toBe(title);
});

test.each([
  [{ givenName: 'Zove', fullName: '' }, 'BBQ', [], "Zove's Bbq List\n\nList is empty"],
  [{ givenName: 'Alistair', fullName: '' }, 'Party', ['Cups', 'Plates'], "Alistair's Party\n\n1. Cups\n2. Plates"],
  [
    { givenName: '', fullName: 'Ada Lovelace' },
    'Norra Shopping List',
    [],
    "Ada's Norra Shopping List\n\nList is empty",
  ],
])('%j shares "%s"', (owner, listName, names, text) => {
  const items = names.map((value) => ({ value }));
  expect(formatForSharing(owner, listName, items)).toBe(text);
});

const problem = 'There was a problem with your\nrequest, please try again later';

test.each<[string, () => Promise<ShareAnswer>, { actions: string[]; events: string[]; banners?: string[] }]>([
  [
    'another app took it',
    async () => ({ outcome: 'shared', target: 'com.example.mail' }),
    { actions: ['CLICK', 'SUCCESS', 'COMPLETE'], events: ['click', 'click_success'] },
  ],
  [
    'the customer thought better of it',
    async () => ({ outcome: 'dismissed' }),
    { actions: ['CLICK', 'DISMISS', 'COMPLETE'], events: ['click', 'dismiss'] },
  ],
  [
    'the system does not tell',
    async () => ({ outcome: 'untold' }),
    { actions: ['CLICK', 'COMPLETE'], events: ['click', 'click_success'] },
  ],
  [
    'there is no share sheet: the text is copied',
    async () => ({ outcome: 'copied' }),
    {
      actions: ['CLICK', 'COMPLETE'],
      events: ['click', 'click_success'],
      banners: ['Your list was copied. You can paste it anywhere.'],
    },
  ],
  [
    'the share sheet fails',
    async () => {
      throw new Error('no');
    },
    { actions: ['CLICK', 'FAIL'], events: ['click', 'click_failure'], banners: [problem] },
  ],
])('what is open is shared as text, the newest first: %s', async (_, answer, expected) => {
  const app = await anApp({ items: ['Milk', 'Eggs'] });
  await app.do(onCompleteOrRestore(app.item('Eggs'), 0));
  await app.do(onAddItemKeyword('Rice', app.list().listInfo.listId));
  const shared: SharedText[] = [];
  const sheet: ShareSheet = (text) => {
    shared.push(text);
    return answer();
  };
  const leave = bannerManager.register({ renderBanner: ({ message = '' }) => app.banners.push(message) });
  app.actions.splice(0);
  app.forgetRequests();
  await app.do(shareList(sheet));
  leave();

  expect(shared).toEqual([{ title: 'Norra Shopping List', message: "Ann's Norra Shopping List\n\n1. Rice\n2. Milk" }]);
  const prefix = 'SHARE_LIST_';
  expect(app.actions.filter((type) => type.startsWith(prefix)).map((type) => type.slice(prefix.length))).toEqual(
    expected.actions,
  );
  expect(app.banners).toEqual(expected.banners ?? []);
  const events = app.sent('logevents').map((body) => Object(body).eventName);
  expect(events).toEqual(expected.events.map((name) => `Share_list_${name}`));
});

test('without a word on who is signed in, nothing is shared', async () => {
  const app = await anApp({ items: ['Milk'], host: { modules: { AUTH: { getUserInfoAsync: undefined } } } });
  const sheet = async (): Promise<ShareAnswer> => {
    throw new Error('Nobody should have asked');
  };
  await app.do(shareList(sheet));
  expect(app.banners).toEqual([problem]);
});
