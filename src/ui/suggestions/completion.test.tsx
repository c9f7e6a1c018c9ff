import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { json, text } from '../../../dev/services/http';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';

const addingView = { isRecommendationsEnabledForAddItemAffordance: true };
const fromPhone = { ...addingView, isAutoCompleteEnabledForAddItemAffordance: true };
const fromService = { ...addingView, isAutoCompleteV2EnabledForAddItemAffordance: true };

async function openField(flags: Parameters<typeof createTestApp>[0] & object) {
  const app = await createTestApp(flags);
  const { pass } = showScreen(app);
  fireEvent.click(screen.getByRole('button', { name: /^Add Item/ }));
  const view = within(await screen.findByRole('dialog'));
  const field = view.getByRole('textbox');
  const content = () => view.queryByTestId('ADD_ITEM_VIEW_TEXT_ENTERED_CONTENT');
  return {
    app,
    pass,
    view,
    field,
    type: (value: string) => fireEvent.change(field, { target: { value } }),
    /** `null` if the field has no text to complete. */
    rows: () =>
      content() && [...within(content() as HTMLElement).queryAllByRole('button')].map((row) => row.textContent),
  };
}

const eventsNamed = (app: TestApp, name: string) =>
  app
    .sent('publishamplitude')
    .map((body) => (body as { event_properties: Record<string, unknown> }).event_properties)
    .filter(({ eventName }) => eventName === name);

test('a tap adds a completion with its category, and clears the field', async () => {
  const { app, pass, view, field, type, rows } = await openField({ flags: fromPhone });
  type('   ');
  expect(rows()).toBeNull();
  type(' mi');
  await pass(0);
  expect(rows()?.[0]).toBe('milk');
  expect(rows()).toHaveLength(10);
  fireEvent.click(view.getByRole('button', { name: 'pancake mix' }));
  expect(view.getByText('Pancake mix added to list.')).toBeDefined();
  expect(field).toHaveProperty('value', '');
  expect(rows()).toBeNull();
  await pass(10);
  // The service hasn't responded yet.
  expect(app.item('Pancake mix').newItemCategoryValue).toBe('Breakfast & Cereal');
  await pass(1_000);
  expect(eventsNamed(app, 'AUTO_COMPLETE_INPUT_success')).toMatchObject([{ eventType: 'Character_length:3' }]);
  expect(eventsNamed(app, 'AUTO_COMPLETE_KEYWORD_success')).toMatchObject([{ keywordIndex: 2 }]);
  expect(app.requests.filter(({ path }) => path.endsWith('/suggestions'))).toEqual([]);
});

test('screen readers announce a completion that replaces another one', async () => {
  const { pass, view, type } = await openField({ flags: fromPhone });
  type('mi');
  await pass(0);
  const region = view.getByRole('button', { name: 'milk' }).closest('[aria-live="polite"]');
  type('bre');
  await pass(0);
  expect(region).toHaveProperty('isConnected', true);
  expect(region?.textContent).toBe('bread');
});

test('ignores a late response for an earlier text', async () => {
  const { app, pass, view, type, rows } = await openField({ flags: fromService });
  app.setConditions('/suggestions', { responseDelayMs: 500 });
  type('mi');
  type('mil');
  await pass(100);
  expect(rows()).toEqual(['milk', 'milk kefir grains']);
  await pass(1_000);
  expect(rows()).toEqual(['milk', 'milk kefir grains']);

  app.setConditions('/suggestions', { responseDelayMs: 500 });
  type('milk');
  fireEvent.click(view.getByRole('button', { name: 'milk kefir grains' }));
  await pass(1_000);
  expect(rows()).toBeNull();
  expect(app.rows()).toEqual(['Milk kefir grains']);

  type('mlik');
  await pass(100);
  fireEvent.click(view.getByRole('button', { name: 'milk' }));
  await pass(1_000);
  expect(eventsNamed(app, 'AUTO_COMPLETE_KEYWORD_success').map(({ eventType }) => eventType)).toEqual([
    undefined,
    'Spell_Correction',
  ]);
});

test('sends the service the text and its context, but no access token', async () => {
  const { app, pass, type } = await openField({ flags: fromService });
  type(' Crème & ');
  await pass(100);
  const [request] = app.requests.filter(({ path }) => path === '/api/2017/suggestions');
  expect(request?.query).toEqual({
    mid: 'A1MOCKUS',
    alias: 'grocery',
    'client-id': 'NorraShoppingList_Gvm',
    prefix: ' Crème & ',
    'session-id': app.core.applicationContext.getSessionInfo().sessionId,
    'site-variant': 'desktop',
    suggestionTypes: 'keyword',
    'customer-id': await app.core.applicationContext.getAuthModule().getDirectedIdAsync(),
    lop: 'en_US',
    limit: '10',
  });
  expect(request?.headers).toEqual({ 'content-type': 'application/json' });
});

const odd = [null, { value: ' ' }, { spellCorrected: true }, { value: 'yuzu' }, 7, { keyword: 'miso', value: '' }];
test.each([
  ['falls back to the built-in completions after an error', text('UnknownFailure', 500), 'milk', 10],
  [
    'falls back to the built-in completions after truncated JSON',
    { ...text('{"suggestions":['), headers: { ...json(0).headers } },
    'milk',
    10,
  ],
  ['shows nothing for an empty response', { ...json(0), body: undefined }, undefined, 0],
  ['shows nothing for a response without a list', json({}), undefined, 0],
  ["shows nothing if the list isn't an array", json({ suggestions: 'milk' }), undefined, 0],
  ['skips suggestions without a name', json({ suggestions: odd }), 'yuzu', 2],
])('%s', async (_, rejection, first, count) => {
  const { app, pass, type, rows } = await openField({ flags: fromService });
  app.setConditions('/suggestions', { rejection });
  type('mi');
  await pass(100);
  expect([rows()?.[0], rows()?.length]).toEqual([first, count]);
});

test('uses the built-in completions while offline', async () => {
  const { app, pass, type, rows } = await openField({ flags: fromService });
  await act(() => app.connect(false));
  type('mi');
  await pass(300);
  expect(rows()?.[0]).toBe('milk');
});
