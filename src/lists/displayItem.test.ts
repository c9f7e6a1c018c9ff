/*
 * Checks the display fields that an item gets from its metadata: who added it, where it is in the
 * store and which deal badge it has. The first table calls `speakerOf` directly, the second goes
 * through `createDisplayItemMapper` with " or " as separator. Rows name just the fields that
 * matter to them, as `toMatchObject` ignores others.
 */
import { expect, test } from 'vitest';
import { type ListMetadata, MetadataType } from '~/sdk/model/metadata';
import { createTestItem } from '../../dev/testing/listPage';
import { createDisplayItemMapper } from './displayItem';
import { ANONYMOUS_ID } from './organization';
import { speakerOf } from './speakers';

const entry = { createTime: 0, createClientIdentity: '' };
const person = (identifier: string): ListMetadata => ({
  ...entry,
  type: MetadataType.ITEM_PERSON_METADATA,
  identifier,
});
const named = (personIdentifier: string, formattedName: string): ListMetadata => ({
  ...entry,
  type: MetadataType.ITEM_PERSON_INFO_V2_METADATA,
  personIdentifier,
  formattedName,
});

// A known speaker needs both kinds of entries with the same id: `ann` with `bob`, or one entry
// alone, gives an unknown speaker with an empty name. An unrecognized voice loses the suffix `.7`
// from its id.
test.each<[string, ListMetadata[], string | undefined, object]>([
  [
    'both entries name the same person',
    [person('ann'), named('ann', 'Ann')],
    'Normal_Speaker',
    { formattedName: 'Ann' },
  ],
  [
    'an unrecognized voice',
    [person(`${ANONYMOUS_ID}.7`), named(`${ANONYMOUS_ID}.7`, '')],
    'Anonymous_Speaker',
    { isAddedAnonymously: true, personIdentifier: ANONYMOUS_ID },
  ],
  ['the entries name different people', [person('ann'), named('bob', 'Bob')], 'Unknown_Speaker', { formattedName: '' }],
  ['only one entry', [named('ann', 'Ann')], 'Unknown_Speaker', { formattedName: '' }],
  ['no entries', [], undefined, {}],
])('finds who added an item: %s', (_, listItemMetadata, type, fields) => {
  const speaker = speakerOf(createTestItem('Milk', { listItemMetadata }));
  expect(speaker?.type).toBe(type);
  // An item without entries has no speaker; the empty object stands in because `toMatchObject`
  // doesn't accept `undefined`.
  expect(speaker?.fields ?? {}).toMatchObject(fields);
});

/**
 * No location gives an empty list, while an empty string gives a location entry with blank text.
 */
const product = (location?: string, badge?: string) => ({
  inStoreLocationList: location === undefined ? [] : [{ customerFriendlyString: location }],
  badgeList: badge === undefined ? [] : [{ type: 'SOLVO_DEAL', imageList: [{ url: badge }] }],
});
const products = (brandId: string, ...productRecommendationList: object[]): ListMetadata => ({
  ...entry,
  type: MetadataType.PRODUCT_RECOMMENDATIONS_METADATA,
  brandId,
  productRecommendationList,
});

// In the first row, the repeated "AISLE 5" counts once, the product without a location is skipped
// and "Bakery" comes third, so it is cut. Brand `b` appears just in the map, since the item's own
// location comes from the first entry.
test.each<[string, ListMetadata[], object]>([
  [
    'at most two different locations, also for each brand',
    [
      products('a', product('AISLE 5'), product('AISLE 5'), product(), product('AISLE 7'), product('Bakery')),
      products('b', product('AISLE 1')),
    ],
    {
      formattedLocation: 'AISLE 5 or AISLE 7',
      allBrandRecommendationDetails: { processFormattedLocationMap: { a: 'AISLE 5 or AISLE 7', b: 'AISLE 1' } },
    },
  ],
  [
    'the badge of the first deal',
    [products('a', product(), product('', 'deal.png'))],
    { mainDealBadgeUrl: 'deal.png' },
  ],
  [
    'no badge of a product after the first three',
    [products('a', product(), product(), product(), product('', 'deal.png'))],
    { mainDealBadgeUrl: undefined, formattedLocation: '' },
  ],
  ['nothing without products', [products('a')], { formattedLocation: undefined }],
])('adds store data to an item: %s', (_, listItemMetadata, fields) => {
  const shown = createDisplayItemMapper(' or ')(createTestItem('Milk', { listItemMetadata }), 'Dairy');
  // The defaults supply keys that the mapper leaves out, because `toMatchObject` wants a key to
  // exist even where `undefined` is expected. Real values are spread later and win.
  expect({ mainDealBadgeUrl: undefined, formattedLocation: undefined, ...shown }).toMatchObject(fields);
});
