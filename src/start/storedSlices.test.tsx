import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { showScreen } from '../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../dev/testing/testApp';
import { createMainPageSession } from './mainPageSession';
import { createStoredSlices } from './storedSlices';

type Damage = (app: TestApp) => void;

const keep = ({ storage }: TestApp, key: string, data: object) =>
  storage.texts.set(key, JSON.stringify({ version: 0, savedAt: 1, data }));

/** Stores the same odd value in each field of each slice. */
const everyField =
  (odd: unknown): Damage =>
  (app) => {
    for (const [name, rules] of Object.entries(createStoredSlices({ now: () => 0 }))) {
      if (typeof rules === 'string') continue;
      const fields = rules.fields ?? Object.keys(Reflect.get(app.state(), name));
      keep(app, rules.key ?? `listSdk.slice.${name}`, Object.fromEntries(fields.map((field) => [field, odd])));
    }
  };

const oddMetadata: Damage = ({ storage: { texts } }) => {
  for (const [key, text] of texts) {
    texts.set(key, text.replaceAll(/"listItemMetadata":\[.*?\]/g, '"listItemMetadata":[null]'));
  }
};

test.each<[string, Damage]>([
  ['numbers', everyField(5)],
  ['arrays of null', everyField([null])],
  ['objects with null values', everyField({ default: null })],
  [
    'a selected store with most fields missing',
    (app) => keep(app, 'store', { ingresses: [{ type: 'Manual', dateTime: 1, store: { id: 'S1' } }] }),
  ],
  [
    'a filter without its days',
    (app) => keep(app, 'listSdk.slice.preference', { orgPreferences: { filtering: { profiles: [] } } }),
  ],
  ['null in the metadata of items and pending changes', oddMetadata],
])('opens the list with all pending changes although other stored data is damaged: %s', async (_, damage) => {
  const items = ['Milk', 'Bread'];
  const before = await createTestApp({ items });
  await before.connect(false);
  const { listApi } = before.services;
  const milk = before.item('Milk');
  await before.do(() => listApi.addItemToListAsync('Eggs', milk.listId, 'Add_item', ''));
  await before.do(() => listApi.updateListItemAsync(milk, { ...milk, value: 'Oat milk' }, 'Update_item', 'UPDATE'));
  await before.time.pass(2_000);
  damage(before);

  const app = await createTestApp({ storage: before.storage, items, isOpen: false });
  const page = createMainPageSession(app.core, () => ({}));
  page.open();
  await app.time.pass(3_000);
  expect(page.getState()).toMatchObject({ isInitializationComplete: true, initializationError: undefined });
  const { pass, leave } = showScreen(app);
  await pass(1_000);
  for (const name of ['Oat milk', 'Bread', 'Eggs']) screen.getByText(name);
  leave();
  page.close();
  expect(app.writes()).toEqual(['POST addlistitem', 'PUT updatelistitem']);
});
