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
  ['the first of two places counts', false, null, [placed('Salt', 'AISLE 3 or AISLE 12'), placed('Oil', 'AISLE 4')]],
  [
    'in one place the latest change comes first',
    false,
    null,
    [placed('New', 'AISLE 3', { updatedDateTime: 2 }), placed('Old', 'AISLE 3', { updatedDateTime: 1 })],
  ],
  [
    "with a brand, the brand's own place counts",
    false,
    'brand',
    [placed('Salt', 'AISLE 9', ofBrand('AISLE 1')), placed('Oil', 'AISLE 1', ofBrand('AISLE 2'))],
  ],
  [
    'what has a category counts as placed where that is wanted',
    true,
    null,
    [
      createTestItem('Pear', { categoryValue: 'Produce' }),
      placed('Salt', 'AISLE 1'),
      createTestItem('Gift', { categoryValue: 'Other' }),
    ],
  ],
  [
    '… and else does not',
    false,
    null,
    [placed('Salt', 'AISLE 1'), createTestItem('Pear', { categoryValue: 'Produce' })],
  ],
])('the way through the store: %s', (_, isByCategory, brandId, items) => {
  const sorted = [...items].reverse().sort(inStoreSortingComparator(isByCategory, brandId));
  expect(sorted.map(({ value }) => value)).toEqual(items.map(({ value }) => value));
});
