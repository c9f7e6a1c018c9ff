import { expect, test } from 'vitest';
import type { DisplayItem } from '~/lists/displayItem';
import { createTestItem } from '../../../../dev/testing/listPage';
import { type ItemMenuContext, menuPositions, menuRows } from './menuRows';

const plain: ItemMenuContext = {
  isOnline: true,
  isMoveCategoryEnabled: false,
  isMoveToAnotherListEnabled: false,
  isItemFromSharedList: false,
  isQuantityEnabled: false,
  isNoteEnabled: false,
  isShopOnCorvaneEnabled: false,
  isCategoryOverrideRedesignEnabled: false,
  displayInStoreView: false,
  shouldDisplayShopTheKeyword: false,
  shouldDisplayBrandLogoHeader: false,
  shouldShowShopForSection: false,
  shouldShowShopOnCorvane: false,
  brandId: '',
};
const moveEnabled = { isMoveCategoryEnabled: true, isMoveToAnotherListEnabled: true };
const inStore = { displayInStoreView: true, isShopOnCorvaneEnabled: true };
const allRows = { ...moveEnabled, ...inStore, isNoteEnabled: true, isQuantityEnabled: true };
const bySam = { formattedName: 'Sam', createdDateTime: 1, updatedDateTime: 1 };

test.each<[string, Partial<ItemMenuContext>, Partial<DisplayItem>, string]>([
  ['can always edit and delete', {}, {}, 'edit delete'],
  ['can neither edit nor move a deal to another list', moveEnabled, { itemType: 'DEAL' }, 'changeCategory delete'],
  ['can move an item', moveEnabled, {}, 'changeCategory moveToAnotherList edit delete'],
  ["can't move it while offline", { ...moveEnabled, isOnline: false }, {}, 'edit delete'],
  ["can't move a completed item", moveEnabled, { completed: true }, 'edit delete'],
  ['can correct the speaker', {}, bySam, 'edit delete speakerFeedback'],
  ["can't correct the speaker after a change", {}, { ...bySam, updatedDateTime: 2 }, 'edit delete'],
  ["can't correct the speaker on a shared list", { isItemFromSharedList: true }, bySam, 'edit delete'],
  ["shows the store's offers", inStore, { productRecommendationList: [{}] }, 'inStoreOffers edit delete'],
  ['leads to the marketplace if the store has no offers', inStore, {}, 'shopInsteadOfStore edit delete'],
])('the item menu %s', (_, context, item, expected) => {
  expect(menuRows({ ...plain, ...context }, { ...createTestItem('Milk'), ...item }).join(' ')).toBe(expected);
});

test.each<[string, Partial<ItemMenuContext>, Partial<DisplayItem>, number, [number, number]]>([
  ['a tenth for the title and each row', {}, {}, 844, [0.3, 0.4]],
  ['a tenth for each row that could show', { isMoveCategoryEnabled: true }, bySam, 844, [0.5, 0.6]],
  ['a tenth more for products', { shouldDisplayShopTheKeyword: true }, {}, 844, [0.4, 0.5]],
  ['a tenth more for offers', inStore, { productRecommendationList: [{}] }, 751, [0.5, 0.6]],
  ['two tenths more for offers in a low window', inStore, { productRecommendationList: [{}] }, 750, [0.6, 0.7]],
  ['at most nine tenths', allRows, { ...bySam, productRecommendationList: [{}] }, 844, [0.9, 1.1]],
])('the height of the item menu: %s', (_, context, item, windowHeight, [initial, final]) => {
  const positions = menuPositions({ ...plain, ...context }, { ...createTestItem('Milk'), ...item }, windowHeight);
  expect(positions.initialPosition).toBeCloseTo(initial);
  expect(positions.finalPosition).toBeCloseTo(final);
});
