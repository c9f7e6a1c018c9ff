import { expect, test } from 'vitest';
import { onEditListItem } from '~/actions/items/changeItems';
import { storeCsrfTokens } from '~/sdk/state/csrf';
import { onAppLoad } from '~/start/appLifecycle';
import { registerTooltipableComponent } from '~/state/tooltipInfo';
import { ANNS_LIST } from '../../dev/services/testClients';
import { createTestApp } from '../../dev/testing/testApp';
import { getJSONStoreState } from './stateDump';

test('the dump contains lists and pending changes, but no credentials', async () => {
  const app = await createTestApp({ items: ['Milk'] });
  await app.connect(false);
  await app.do(() => app.services.listApi.addItemToListAsync('Oat milk', app.item('Milk').listId, 'Add_item', ''));
  await app.do(onEditListItem(app.item('Milk'), 'Soy milk', 0));
  app.store.dispatch(storeCsrfTokens([{ scope: 'cart', token: 'secret-token', validUntil: 0 }]));
  app.store.dispatch(onAppLoad('app://list?shareid=secret-link&ref=mail'));
  const [{ shareId = '' } = {}] = app.world.lists[ANNS_LIST]?.shareables ?? [];
  const live = app.state();
  const [listId] = live.list.allLists.keys();

  const text = getJSONStoreState(app.state, app.services.kova);
  expect(text).not.toMatch(/secret-token|token-of-ann|secret-link/);
  expect(text).not.toContain(`"${shareId}"`);
  expect(JSON.parse(text)).toMatchObject({
    list: {
      allLists: { dataType: 'Map', value: [[listId, { listItems: [{ value: 'Oat milk' }, { value: 'Soy milk' }] }]] },
    },
    activityQueue: {
      queue: [
        { className: 'MetricActivity' },
        { className: 'AddListItemActivity', value: 'Oat milk', optimisticItem: { value: 'Oat milk' } },
        { className: 'UpdateListItemActivity', oldListItem: { value: 'Milk' }, newListItem: { value: 'Soy milk' } },
      ],
    },
    appState: { ingressInfo: { query: { dataType: 'Map', value: [['ref', 'mail']] } } },
    subscriptions: {},
  });
  expect(app.state()).toBe(live);
});

test('the dump contains one control of each kind that can show a tip', async () => {
  const app = await createTestApp({ isOpen: false });
  for (const [id, staticId] of Object.entries({ a: 'Checkbox', b: 'Checkbox', c: 'ShareIcon' } as const)) {
    app.store.dispatch(registerTooltipableComponent({ id, staticId }));
  }
  const dump = JSON.parse(getJSONStoreState(app.state, app.services.kova));
  expect(Object.keys(dump.tooltipInfo.tooltipableComponents)).toEqual(['a', 'c']);
});

test('returns the error message and counts a failure if the state cannot be serialized', async () => {
  const app = await createTestApp({ isOpen: false });
  const round: Record<string, unknown> = {};
  round.self = round;
  expect(getJSONStoreState(() => ({ ...app.state(), round }), app.services.kova)).toContain('circular');
  expect(app.counted('GET_JSON_STORE_STATE_FAILURE')).toBe(1);
});
