import { beforeEach, expect, test } from 'vitest';
import { initLocalizedResources } from '~/resources/current';
import { createTestItem } from '../../dev/testing/listPage';
import { inStoreSortingComparator } from './aisles';
import type { DisplayItem } from './displayItem';

beforeEach(() => initLocalizedResources('en_US'));

const placed = (value: string, formattedLocation: string, more: Partial<DisplayItem> = {}): DisplayItem => ({
  ...createTestItem(value),
  productRecommendationList: [{}],
  formattedLocation,
  ...more,
});
const ofBrand = (location: string) => ({
  allBrandRecommendationDetails: { productRecommendationMap: {}, processFormattedLocationMap: { brand: location } },
});

test.each<[string, boolean, string | null, DisplayItem[]]>([
  [
    'counters before aisles, and aisles by their number',
    false,
    null,
    [placed('Odd', 'Aisle 12'), placed('Cake', 'Bakery'), placed('Rice', 'AISLE 9'), placed('Tea', 'AISLE 10')],
  ],
  ['uses the first of two locations', false, null, [placed('Salt', 'AISLE 3 or AISLE 12'), placed('Oil', 'AISLE 4')]],
  [
    'sorts by latest change within a location',
    false,
    null,
    [placed('New', 'AISLE 3', { updatedDateTime: 2 }), placed('Old', 'AISLE 3', { updatedDateTime: 1 })],
  ],
  [
    "uses the brand's own location",
    false,
    'brand',
    [placed('Salt', 'AISLE 9', ofBrand('AISLE 1')), placed('Oil', 'AISLE 1', ofBrand('AISLE 2'))],
  ],
  [
    'with the flag, an item with a category counts as sold in the store',
    true,
    null,
    [
      createTestItem('Pear', { categoryValue: 'Produce' }),
      placed('Salt', 'AISLE 1'),
      createTestItem('Gift', { categoryValue: 'Other' }),
    ],
  ],
  [
    'without the flag, an item with only a category comes last',
    false,
    null,
    [placed('Salt', 'AISLE 1'), createTestItem('Pear', { categoryValue: 'Produce' })],
  ],
])('sorts by aisle: %s', (_, isByCategory, brandId, items) => {
  const sorted = [...items].reverse().sort(inStoreSortingComparator(isByCategory, brandId));
  expect(sorted.map(({ value }) => value)).toEqual(items.map(({ value }) => value));
});
