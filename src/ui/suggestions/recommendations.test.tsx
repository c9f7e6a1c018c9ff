import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { onCompleteOrRestore } from '~/actions/items/changeItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { MetadataType } from '~/sdk/model/metadata';
import { readMetadataEntry } from '~/sdk/model/readMetadata';
import { fetchAllListItemsByListIdV2Complete } from '~/sdk/state/listActions';
import { showScreen } from '../../../dev/testing/showScreen';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';

const offered = () => screen.getAllByRole('button', { name: /^\+ / }).map(({ textContent }) => textContent?.slice(2));
const header = () => screen.getByRole('button', { name: /^SUGGESTED FOR YOU - / });
const seeMore = () => screen.getByRole('button', { name: 'See more recommendations' });

/** Stores recommendations of the service for the current list. */
const propose = (app: TestApp, keywordRecommendationList: readonly unknown[]) =>
  act(() => {
    const entry = readMetadataEntry({ type: MetadataType.KEYWORD_RECOMMENDATIONS_METADATA, keywordRecommendationList });
    const { listMetadata, ...list } = app.list();
    app.store.dispatch(
      fetchAllListItemsByListIdV2Complete(true, { ...list, listMetadata: entry ? [...listMetadata, entry] : [] }),
    );
  });

const eventsNamed = (app: TestApp, name: string) =>
  app
    .sent('publishamplitude')
    .map((body) => (body as { event_properties: Record<string, unknown> }).event_properties)
    .filter(({ eventName }) => eventName === name);

test('a tap adds a recommendation with its category, and the next one moves up', async () => {
  const app = await createTestApp({ items: ['eggs'] });
  const { pass } = showScreen(app);
  expect(offered()).toEqual(['Milk', 'Bread', 'Butter', 'Toilet paper', 'Paper towels', 'Bananas']);
  fireEvent.click(screen.getByRole('button', { name: '+ Bread' }));
  await pass(1_000);
  expect(offered()).toEqual(['Milk', 'Butter', 'Toilet paper', 'Paper towels', 'Bananas', 'Chicken']);
  expect(app.item('Bread').categoryValue).toBe('Bakery');
  const source = { modelType: 'static-client', modelVersion: '1', keywordIndex: 2 };
  expect(eventsNamed(app, 'Recommendations_source')).toMatchObject([source]);

  await act(() => app.do(onCompleteOrRestore(app.item('Bread'), 0)));
  expect(offered()).not.toContain('Bread');
});

test('recommendations of the service replace the built-in ones, without invalid entries', async () => {
  const app = await createTestApp();
  showScreen(app);
  fireEvent.click(seeMore());
  fireEvent.click(seeMore());
  expect(offered()).toHaveLength(18);
  const words = ['Kale', null, { keyword: 7 }, 'Twine', 'Rice'];
  propose(
    app,
    words.map((keyword) => (typeof keyword === 'string' ? { keyword, type: 'LRP_v1_1', version: '3' } : keyword)),
  );
  expect(offered()).toEqual(['Kale', 'Twine', 'Rice']);
  expect(screen.queryByText('See more recommendations')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: '+ Rice' }));
  await act(() => app.time.pass(1_000));
  const source = { modelType: 'LRP_v1_1', modelVersion: '3', keywordIndex: 2 };
  expect(eventsNamed(app, 'Recommendations_source')).toMatchObject([source]);
});

test('keeps the number of recommendations shown when items are added, and after another list was open', async () => {
  const app = await createTestApp({ flags: { isShoppingListDragDropEnabled: true } });
  const { pass } = showScreen(app);
  fireEvent.click(seeMore());
  for (const name of ['Milk', 'Eggs']) {
    fireEvent.click(screen.getByRole('button', { name: `+ ${name}` }));
    await pass(1_000);
  }
  expect(offered()).toHaveLength(12);

  fireEvent.click(header());
  expect(header().getAttribute('aria-expanded')).toBe('false');
  const { listInfo, ...list } = app.list();
  const picnic = { ...list, listItems: [], listInfo: { ...listInfo, listId: 'picnic', defaultList: false } };
  act(() => void app.store.dispatch(fetchAllListItemsByListIdV2Complete(true, picnic)));
  expect(screen.queryByText('SUGGESTED FOR YOU')).toBeNull();
  await act(() => app.do(onSwitchList(listInfo.listId)));
  expect(screen.queryByText('+ Bread')).toBeNull();
  fireEvent.click(header());
  expect(offered()).toHaveLength(12);
});

test.each([
  ['in two columns', { TwoColumns: true }, 'Milk'],
  ['in two columns, with a letter instead of a missing image', { TwoColumns: true, Images: true }, 'MMilk'],
  ['in one column', { Images: true }, 'MMilk'],
])('shows an even number of cards %s', async (_, { TwoColumns = false, Images = false }: Variant, firstCard) => {
  const app = await createTestApp({
    flags: {
      shouldShowTwoColumnsPillsCXForRecommendationsSelector: TwoColumns,
      shouldShowImagesPillsCXForRecommendationsSelector: Images,
    },
  });
  showScreen(app);
  propose(app, [{ keyword: 'Milk' }, { keyword: 'Eggs' }, { keyword: '7up' }]);
  const cards = screen.getAllByRole('button', { name: / - Button - Double tap to add to your list$/ });
  expect(cards).toHaveLength(2);
  expect(cards[0]?.textContent).toBe(firstCard);
});
type Variant = { TwoColumns?: boolean; Images?: boolean };
