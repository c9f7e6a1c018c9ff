import { expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onFetchItemsByListIdV2, onFetchListItemsV2 } from '~/actions/fetch/fetchListItems';
import { onStartPollingEvents } from '~/actions/fetch/poller';
import { onSwitchList } from '~/actions/lists/switchList';
import { onChangeItemCategory } from '~/actions/organize/changeCategory';
import { deleteShareLink } from '~/actions/sharing/links';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { isUserSignedIn } from '~/actions/signIn/signIn';
import type { AppThunk } from '~/actions/thunk';
import type { ListItem } from '~/sdk/model/lists';
import { MetadataType } from '~/sdk/model/metadata';
import { ADD_TO_LIST, WidgetEventSubscription } from '~/state/suggestions/widgetEvents';
import { text } from '../../../dev/services/http';
import { addItem } from '../../../dev/services/lists/items';
import { storeList } from '../../../dev/services/lists/lists';
import { createPersonMetadata } from '../../../dev/services/lists/personMetadata';
import { ann, sam } from '../../../dev/services/people';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';
import {
  onAddItemFromAutoComplete,
  onAddItemFromRecommendation,
  onAddItemFromWidget,
  onAddItemKeyword,
  onAddItems,
  onAddItemWithMetadata,
} from './addItems';
import {
  onClickSpeakerFeedback,
  onCompleteOrRestore,
  onDeleteListItem,
  onEditListItem,
  onMoveItemCompleted,
  onUpdateListItemNote,
  onUpdateQuantity,
} from './changeItems';

const CREATE_V2 = 'POST v2/lists/*/items';
const UPDATE_V2 = 'PUT v2/lists/*/items/*';
const DELETE_V2 = 'DELETE v2/lists/*/items/*';

type Intent = (app: TestApp) => AppThunk<unknown>;
const listIdOf = (app: TestApp) => app.list().listInfo.listId;
const onMilk =
  (act: (milk: ListItem) => AppThunk<unknown>): Intent =>
  (app) =>
    act(app.item('Milk'));

const widgetItem = { name: 'Eggs', imageUrl: '' };
const intents: readonly [
  string,
  Intent,
  rows: readonly string[],
  writesV1: string[],
  writesV2: string[],
  event: object,
][] = [
  [
    'adds a typed name without surrounding spaces',
    (app) => onAddItemKeyword(' Brown Eggs ', listIdOf(app)),
    ['Milk', 'Brown Eggs'],
    ['POST addlistitem'],
    [CREATE_V2],
    { eventName: 'Add_item_success', clickEventType: 'type', eventType: 'Add_item' },
  ],
  ['ignores a blank name', (app) => onAddItemKeyword('  ', listIdOf(app)), ['Milk'], [], [], {}],
  [
    'adds several names',
    (app) => onAddItems(['Eggs', 'Flour'], listIdOf(app)),
    ['Milk', 'Eggs', 'Flour'],
    ['POST addlistitem', 'POST addlistitem'],
    [CREATE_V2, CREATE_V2],
    { eventName: 'Add_item_success' },
  ],
  [
    'adds an item from a widget, with default model data',
    () => onAddItemFromWidget(widgetItem, 3, 'popular_list_items'),
    ['Milk', 'Eggs'],
    ['POST addlistitem'],
    [CREATE_V2],
    { clickEventType: 'Recommendations_added', modelType: 'NonKeyword', modelVersion: '1', keywordIndex: 3 },
  ],
  [
    'adds an autocompleted item',
    (app) => onAddItemFromAutoComplete('Eggs', listIdOf(app), 'Dairy'),
    ['Milk', 'Eggs'],
    ['POST addlistitem'],
    [CREATE_V2],
    { clickEventType: 'AutoComplete' },
  ],
  [
    'adds a recommended item',
    (app) => onAddItemFromRecommendation('Eggs', listIdOf(app), 'Dairy', 'List_page'),
    ['Milk', 'Eggs'],
    ['POST addlistitem'],
    [CREATE_V2],
    { clickEventType: 'Recommendations_added' },
  ],
  [
    'completes an item',
    onMilk((milk) => onCompleteOrRestore(milk, 4, undefined, 'Tap')),
    ['(Milk)'],
    ['PUT updatelistitem'],
    [UPDATE_V2],
    { eventName: 'Mark_complete_success', clickEventType: 'Tap', index: 4 },
  ],
  [
    'renames an item',
    onMilk((milk) => onEditListItem(milk, 'Oat milk', 0)),
    ['Oat milk'],
    ['PUT updatelistitem'],
    [UPDATE_V2],
    { eventName: 'Edit_item_success', index: 0 },
  ],
  [
    'deletes an item',
    onMilk((milk) => onDeleteListItem(milk, 'Swipe_delete')),
    [],
    ['DELETE deletelistitem'],
    [DELETE_V2],
    { eventName: 'Delete_item_success', clickEventType: 'Swipe_delete' },
  ],
  [
    'changes a quantity, always through the v2 API',
    onMilk((milk) => onUpdateQuantity(milk, 3, 0, 'Tap')),
    ['Milk'],
    [UPDATE_V2],
    [UPDATE_V2],
    { eventName: 'Update_quantity_success', clickEventType: 'Tap' },
  ],
  [
    'deletes an item when its quantity becomes 0',
    onMilk((milk) => onUpdateQuantity(milk, 0, 0)),
    [],
    ['DELETE deletelistitem'],
    [DELETE_V2],
    { eventName: 'Delete_item_success', clickEventType: 'noQuantity' },
  ],
  [
    'changes a note, always through the v2 API',
    onMilk((milk) => onUpdateListItemNote(milk, '2%')),
    ['Milk'],
    [UPDATE_V2],
    [UPDATE_V2],
    { eventName: 'Edit_item_success', clickEventType: 'Note' },
  ],
  [
    'removes a wrong speaker',
    onMilk(onClickSpeakerFeedback),
    ['Milk'],
    ['PUT updatelistitem'],
    [UPDATE_V2],
    { eventName: 'Click_feedback_incorrect_speaker_success' },
  ],
];

test.each(intents)('%s', async (_, intent, rows, writesV1, writesV2, event) => {
  for (const [isListSdkV2Enabled, writes] of [
    [false, writesV1],
    [true, writesV2],
  ] as const) {
    const app = await createTestApp({ flags: { isListSdkV2Enabled }, items: ['Milk'] });
    await app.do(intent(app));
    expect(app.rows()).toEqual(rows);
    expect(app.writes()).toEqual(writes);
    if (writes.length > 0) expect(app.sent('logevents')[0]).toMatchObject(event);
    expect(app.banners).toEqual([]);
  }
});

test('sends a note only if it has changed, and an empty one as a removal', async () => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: true }, items: ['Milk'] });
  for (const note of ['2%', '2%', '', '']) await app.do(onUpdateListItemNote(app.item('Milk'), note));
  expect(app.sent('/items/id-')).toMatchObject([
    { itemAttributesToUpdate: [{ type: 'note', value: '2%' }] },
    { itemAttributesToUpdate: [], itemAttributesToRemove: ['note'] },
  ]);
});

test('a note removed offline stays removed if the item is completed afterwards', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  await app.do(onUpdateListItemNote(app.item('Milk'), '2%'));
  await app.connect(false);
  await app.do(onUpdateListItemNote(app.item('Milk'), ''));
  await app.do(onCompleteOrRestore(app.item('Milk'), 0));
  await app.connect(true);
  await app.do(onFetchAllItems('Get_list_items'));
  expect([app.rows(), app.item('Milk').note ?? '']).toEqual([['(Milk)'], '']);
});

test('shows no error if only the analytics events of changes made offline are rejected', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  await app.connect(false);
  await app.do(onCompleteOrRestore(app.item('Milk'), 0));
  app.setConditions(
    ({ path }) => /logevents|publishamplitude/.test(path),
    { rejection: text('Service Unavailable', 503) },
    99,
  );
  await app.connect(true);
  expect([app.writes(), app.rows(), app.banners]).toEqual([['PUT updatelistitem'], ['(Milk)'], []]);
});

test('keeps an item added offline, however often the customer returns to the app while the service fails', async () => {
  const app = await createTestApp();
  await app.connect(false);
  await app.do(onAddItemKeyword('Eggs', ANNS_LIST));
  app.setConditions('addlistitem', { rejection: text('Service Unavailable', 503) }, 30);
  await app.connect(true);
  for (let visit = 0; visit < 30; visit++) {
    await app.turnTo('background');
    await app.turnTo('active');
  }
  expect([app.writes().length, app.rows(), app.banners]).toEqual([31, ['Eggs'], []]);
});

test('a wrong speaker removed offline stays removed if the quantity changes afterwards', async () => {
  const app = await createTestApp();
  const list = app.world.lists[ANNS_LIST] ?? expect.fail();
  const metadata = createPersonMetadata(sam.personId, 'Sam', app.time.now);
  addItem({ now: app.time.now, newId: () => 'milk' }, list, { name: 'Milk', itemType: 'KEYWORD', metadata });
  await app.do(onFetchAllItems('Get_list_items'));
  await app.connect(false);
  await app.do(onClickSpeakerFeedback(app.item('Milk')));
  await app.do(onUpdateQuantity(app.item('Milk'), 2, 0));
  await app.connect(true);
  expect(list.items.milk).toMatchObject({
    quantity: 2,
    metadata: [{ type: MetadataType.ITEM_PERSON_INFO_V2_METADATA }],
  });
});

test.each([
  [
    'shows one message',
    text('UnknownFailure', 500),
    ['There was a problem with your request. Please try again later.'],
  ],
  ['renews a rejected access token without a message', text('AuthenticationFailure', 401), []],
])('shows a new item at once, removes it after a rejection, and %s', async (_, rejection, banners) => {
  const app = await createTestApp();
  app.setConditions('addlistitem', { rejection, requestDelayMs: 300 });
  const adding = app.store.dispatch(onAddItemKeyword('Eggs', listIdOf(app)));
  await app.time.pass(100);
  expect(app.rows()).toEqual(['Eggs']);
  await app.time.pass(1_000);
  await adding;
  expect(app.rows()).toEqual([]);
  expect(app.banners).toEqual(banners);
  expect(app.calls('AUTH').filter(({ operation }) => operation === 'promptSignInAsync')).toEqual([]);
});

test('counts a failed QR code scan, and calls back after a rejected completion', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  app.setConditions('listitem', { rejection: text('UnknownFailure', 500) }, 2);
  await app.do(onAddItemWithMetadata('Eggs', listIdOf(app), undefined, 'Scan_recipe-1'));
  const counters = app.calls('METRIC_LOGGER').map(({ args }) => JSON.stringify(args));
  expect(counters.some((event) => event.includes('Add_item_qr_code.Failure'))).toBe(true);

  const callback = vi.fn();
  await app.do(onCompleteOrRestore(app.item('Milk'), 0, callback));
  expect(callback).toHaveBeenCalledOnce();
  expect(app.rows()).toEqual(['Milk']);
});

test('notifies suggestions of a typed name, ignoring its case and outer spaces', async () => {
  const app = await createTestApp();
  const onAdded = vi.fn();
  const key = WidgetEventSubscription.addEventListener(ADD_TO_LIST, onAdded, 'oat milk');
  await app.do(onAddItemKeyword(' Oat Milk', listIdOf(app)));
  WidgetEventSubscription.removeEventListener(key);
  await app.do(onAddItemKeyword('oat milk', listIdOf(app)));
  expect(onAdded).toHaveBeenCalledOnce();
});

test('sends the person who uses the account with each change', async () => {
  const host = { modules: { APP_INFO: { APP_VERSION: '30.1' } } };
  for (const isListSdkV2Enabled of [false, true]) {
    const app = await createTestApp({
      flags: { isListSdkV2Enabled, isProfilePickerRetiredSelector: true },
      host,
      items: ['Milk'],
    });
    await app.do(onAddItemKeyword('Eggs', listIdOf(app)));
    await app.do(onEditListItem(app.item('Milk'), 'Oat milk', 0));
    const bodies = app.sent(/(add|update)listitem|items(\/id-.*)?$/).map((body) => JSON.stringify(body));
    expect(bodies.map((body) => body.includes('crvn1.person.ANN'))).toEqual([true, true]);
  }
});

test.each([
  ['v1', false],
  ['v2', true],
])('edits an item repeatedly in a menu opened before the service confirmed the item, %s', async (_, isV2) => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: isV2 } });
  app.setConditions(({ method }) => method === 'POST', { requestDelayMs: 500 });
  const adding = app.store.dispatch(onAddItemKeyword('Eggs', listIdOf(app)));
  await app.time.pass(100);
  const shown = app.item('Eggs');
  await app.time.pass(2_000);
  await adding;
  expect(app.item('Eggs').id).not.toBe(shown.id);
  for (const name of ['White eggs', 'Brown eggs']) await app.do(onEditListItem(shown, name, 0));
  await app.do(onFetchAllItems('Pull_to_refresh'));
  expect([app.rows(), app.banners]).toEqual([['Brown eggs'], []]);
});

test.each([
  ['an item is moved', onMilk(onMoveItemCompleted)],
  ['an item gets another category', onMilk((milk) => onChangeItemCategory(milk, 7))],
  ['the list gets another link', () => deleteShareLink(undefined)],
])('a read that starts before %s does not undo the change', async (_, change) => {
  const app = await createTestApp({ items: ['Milk', 'Eggs'] });
  app.setConditions('getlistitems', { responseDelayMs: 3_000 });
  void app.store.dispatch(onFetchAllItems('Get_list_items'));
  await app.time.pass(100);
  await app.do(change(app));
  const changed = app.list();
  await app.time.pass(5_000);
  expect(app.list()).toBe(changed);
});

const startAppWithOfflineItems = async (flags: { isListSdkV2Enabled: boolean }) => {
  const app = await createTestApp({ flags, isOpen: false });
  await app.do(isUserSignedIn());
  await app.connect(false);
  await app.do(onAddItemKeyword('Eggs', ''));
  await app.do(onAddItemKeyword('Salt', ''));
  await app.do(onCompleteOrRestore(app.item('Eggs'), 0));
  expect(app.rows()).toEqual(['Salt', '(Eggs)']);
  return app;
};

test.each([
  ['v1', onFetchAllItems, ['POST addlistitem', 'POST addlistitem', 'PUT updatelistitem']],
  ['v2', onFetchListItemsV2, [CREATE_V2, CREATE_V2, UPDATE_V2]],
])('items typed before the first list has loaded wait for it, also over a restart, %s', async (...given) => {
  const [version, read, writes] = given;
  const flags = { isListSdkV2Enabled: version === 'v2' };
  const { storage } = await startAppWithOfflineItems(flags);
  const app = await createTestApp({ flags, storage, items: ['Milk'], isOpen: false });
  await app.do(isUserSignedIn());
  expect([app.rows(), app.writes(), app.banners]).toEqual([['Salt', '(Eggs)'], [], []]);
  const salt = app.item('Salt');
  await app.do(read('Get_list_items'));
  expect([app.rows().sort(), app.writes()]).toEqual([['(Eggs)', 'Milk', 'Salt'], writes]);
  // Edited in a menu that was opened before the read.
  await app.do(onEditListItem(salt, 'Sea salt', 0));
  expect(app.rows()).toContain('Sea salt');
  expect([...app.state().list.allLists.keys()]).toEqual([ANNS_LIST]);
});

test('items typed before the first list has loaded go to the default list, even if another one opens', async () => {
  const app = await startAppWithOfflineItems({ isListSdkV2Enabled: true });
  const at = { world: app.world, now: app.time.now, newId: () => 'party' };
  storeList(at, { customerId: ann.customerId, listName: 'Party', isDefault: false });
  await app.connect(true);
  await app.do(onFetchItemsByListIdV2('Get_list_items', 'party', { isActiveList: true }));
  expect(app.rows()).toEqual([]);
  app.store.dispatch(onStartPollingEvents());
  await app.time.pass(12_000);
  expect(app.list().listInfo.listName).toBe('Party');
  expect(Object.values(app.world.lists[ANNS_LIST]?.items ?? {})).toMatchObject([{ name: 'Eggs' }, { name: 'Salt' }]);
});

test.each([
  ['v1', false],
  ['v2', true],
])(
  'items typed before the first list has loaded stay visible if the customer chooses their list in the menu, %s',
  async (_, isV2) => {
    const app = await startAppWithOfflineItems({ isListSdkV2Enabled: isV2 });
    await app.do(onSwitchList(app.list().listInfo.listId));
    expect(app.rows()).toEqual(['Salt', '(Eggs)']);
    await app.connect(true);
    app.store.dispatch(onStartPollingEvents());
    await app.time.pass(12_000);
    expect([app.list().listInfo.listId, app.rows().sort()]).toEqual([ANNS_LIST, ['(Eggs)', 'Salt']]);
  },
);

/** Delays the host's response to the next change by half a second. */
function delayHost({ services, time }: TestApp) {
  const localization = services.modules.getLocalizationModuleService();
  const respond = localization.getMarketplaceInfoAsync;
  const spy = vi.spyOn(localization, 'getMarketplaceInfoAsync');
  spy.mockImplementationOnce(() => time.sleep(500).then(respond));
}

test('an item delayed by the host reaches a list that has loaded since, but not the next customer', async () => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: true }, items: ['Milk'], isOpen: false });
  await app.do(isUserSignedIn());
  delayHost(app);
  void app.store.dispatch(onAddItemKeyword('Eggs', ''));
  await app.time.pass(1);
  await app.do(onFetchListItemsV2('Get_list_items'));
  expect(app.rows()).toEqual(['Milk', 'Eggs']);

  delayHost(app);
  void app.store.dispatch(onAddItemKeyword('Salt', ANNS_LIST));
  await app.time.pass(1);
  app.settings.user = { name: 'sam', isSolvo: false };
  await app.do(onUserSignedIn());
  expect([app.writes(), app.banners]).toEqual([[CREATE_V2], []]);
});
