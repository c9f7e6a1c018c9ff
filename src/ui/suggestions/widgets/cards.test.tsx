import { fireEvent, screen, within } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, test, vi } from 'vitest';
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { WidgetEvents } from '~/state/suggestions/widgetEvents';
import { text } from '../../../../dev/services/http';
import { showScreen } from '../../../../dev/testing/showScreen';
import { createTestApp } from '../../../../dev/testing/testApp';
// Import with the extension: without it, tests would get the `.web` version.
import { AccessibleCard } from './AccessibleCard.tsx';
import { defaultImageUrl, getImageUrl } from './dataProviders';

const flags = { isRecommendationsEnabledForAddItemAffordance: true, isWidgetRecommendationEnabled: true };

async function openCards(
  proposals: Record<string, string[]> | undefined,
  options: Parameters<typeof createTestApp>[0] = {},
) {
  const app = await createTestApp({ ...options, flags: { ...flags, ...options.flags } });
  for (const list of Object.values(app.world.lists)) if (proposals) list.proposals = proposals;
  await app.do(onFetchAllItems('Pull_to_refresh'));
  app.clearRequests();
  const { pass } = showScreen(app);
  fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
  const view = within(await screen.findByRole('dialog'));
  return {
    app,
    pass,
    view,
    titles: () => view.queryAllByRole('heading').map(({ textContent }) => textContent),
    buttons: (name: string) => view.getAllByRole('group', { name }).map((card) => within(card).getByRole('button')),
  };
}

const BBQ = { isJulyFourthEventWidgetEnabled: true };
test.each([
  ['nothing', undefined, {}, ['POPULAR LIST ITEMS']],
  ['only items from the shopping history', { LRP_v1_1: ['Kale'], LRP_v1_2: ['Twine'] }, {}, ['SHOPPING HISTORY']],
  [
    'popular items and the shopping history',
    { popular: ['Kale'], LRP_v1_2: ['Twine'] },
    {},
    ['SHOPPING HISTORY', 'POPULAR LIST ITEMS'],
  ],
  ['only unknown types and items on the list', { LRP_v9: ['Kale'], static: ['MILK'] }, {}, []],
  ['the same during the barbecue event', { LRP_v9: ['Kale'], static: ['MILK'] }, BBQ, ['JULY 4TH BBQ']],
])('the titles of the widgets if the service recommends %s', async (_, proposals, more, expected) => {
  const { titles } = await openCards(proposals, { items: ['Milk'], flags: more });
  expect(titles()).toEqual(expected);
});

test('marks all cards with the same name when the item is added, by a tap or by typing', async () => {
  const proposals = { LRP_v1_1: ['Milk', 'Kale'], popular: ['Eggs', 'milk', 'Milk '] };
  const { app, pass, view, buttons } = await openCards(proposals);
  const [kale] = buttons('Kale');
  const milk = view.getAllByRole('group', { name: /^milk$/i });
  expect(milk).toHaveLength(3);
  fireEvent.change(view.getByRole('textbox'), { target: { value: '  MILK ' } });
  fireEvent.keyDown(view.getByRole('textbox'), { key: 'Enter' });
  for (const card of milk) {
    expect(card.textContent).toContain('Added to list');
    expect(within(card).getByRole('button')).toHaveProperty('disabled', true);
  }
  expect(kale?.textContent).toBe('Add to list');

  fireEvent.click(kale as HTMLElement);
  expect(kale?.textContent).toBe('Added to list');
  expect(view.getByText('Kale added to list.')).toBeDefined();
  await pass(1_000);
  expect(app.rows().toSorted()).toEqual(['Kale', 'MILK']);
  const facts = { clickEventType: 'Recommendations_added', modelType: 'LRP_v1_1', modelVersion: '1', keywordIndex: 1 };
  expect(app.sent('logevents')).toContainEqual(expect.objectContaining(facts));
});

test('offers an item again, and hides its toast, after the service has rejected it', async () => {
  const { app, pass, buttons } = await openCards(undefined);
  app.setConditions('addlistitem', { rejection: text('InvalidInput', 400) });
  const [eggs] = buttons('Eggs');
  fireEvent.click(eggs as HTMLElement);
  expect(eggs?.textContent).toBe('Added to list');
  screen.getByText('Eggs added to list.');
  await pass(1_000);
  expect(app.rows()).toEqual([]);
  expect(eggs?.textContent).toBe('Add to list');
  expect(screen.queryByText('Eggs added to list.')).toBeNull();
});

test('marks the card of an item that was added by a completion', async () => {
  const { pass, view, buttons } = await openCards(undefined, {
    flags: { isAutoCompleteEnabledForAddItemAffordance: true },
  });
  fireEvent.change(view.getByRole('textbox'), { target: { value: 'mi' } });
  await pass(0);
  fireEvent.click(view.getByRole('button', { name: 'milk' }));
  await pass(100);
  expect(buttons('Milk')[0]).toHaveProperty('disabled', true);
  expect(buttons('Eggs')[0]).toHaveProperty('disabled', false);
});

test('marks cards of the barbecue widget whose items are already on the list', async () => {
  const { buttons } = await openCards(undefined, { items: ['burgers'], flags: BBQ });
  expect(buttons('Burgers')[0]).toHaveProperty('disabled', true);
  expect(buttons('Buns')[0]).toHaveProperty('disabled', false);
});

test('notifies only listeners of the same name, even after others were removed', () => {
  const events = new WidgetEvents();
  const received: string[] = [];
  const names = ['b', 'b1', 'b', 'b', 'b', 'b', 'b', 'b', 'b', 'b', 'b', 'b'];
  const keys = names.map((name, at) => events.addEventListener('add', () => received.push(`${at}`), name));
  expect(new Set(keys).size).toBe(12);
  events.removeEventListener(keys[11] ?? '');
  events.emitEvent('add', 'b1');
  expect(received).toEqual(['1']);
});

test.each(['ios', 'android'] as const)('activating a card with a screen reader adds its item on %s', (os) => {
  const actual = Platform.OS;
  Platform.OS = os;
  const onActivate = vi.fn();
  const { props } = AccessibleCard({ name: 'Milk', onActivate });
  Platform.OS = actual;
  expect(props.accessible).toBe(true);
  if (os === 'ios') props.onAccessibilityTap();
  else if (props.accessibilityActions[0].name === 'activate') props.onAccessibilityAction();
  expect(onActivate).toHaveBeenCalledOnce();
});

test.each([
  ['uses the last image, in the size of the card', [{ url: 'one' }, { url: 'a_SL75_b_SL75_' }], 'a_SL132_b_SL75_'],
  ['keeps a URL without a size', [{ url: 'data:image/jpeg;base64,AA' }], 'data:image/jpeg;base64,AA'],
  ['uses the default image if the last one has no URL', [{ url: 'one' }, { url: 7 }], defaultImageUrl],
  ['uses the default image for an empty list', [], defaultImageUrl],
  ['uses the default image without a list', undefined, defaultImageUrl],
])('%s', (_, imageDetailList, expected) => {
  expect(getImageUrl(imageDetailList)).toBe(expected);
});
