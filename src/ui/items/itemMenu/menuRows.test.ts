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
const bySam = { formattedName: 'Sam', createdDateTime: 1, updatedDateTime: 1 };

test.each<[string, Partial<ItemMenuContext>, Partial<DisplayItem>, string]>([
  ['an item can always be deleted, and edited', {}, {}, 'edit delete'],
  ['but not what the shop describes', moveEnabled, { itemType: 'DEAL' }, 'changeCategory delete'],
  ['it can be moved', moveEnabled, {}, 'changeCategory moveToAnotherList edit delete'],
  ['not without a connection', { ...moveEnabled, isOnline: false }, {}, 'edit delete'],
  ['nor when it is done', moveEnabled, { completed: true }, 'edit delete'],
  ['its speaker can be corrected', {}, bySam, 'edit delete speakerFeedback'],
  ['not after a change', {}, { ...bySam, updatedDateTime: 2 }, 'edit delete'],
  ['nor in a list of someone else', { isItemFromSharedList: true }, bySam, 'edit delete'],
  ['in the store it has offers', inStore, { productRecommendationList: [{}] }, 'inStoreOffers edit delete'],
  ['or can be looked for elsewhere', inStore, {}, 'shopInsteadOfStore edit delete'],
])('the menu of an item: %s', (_, context, item, expected) => {
  expect(menuRows({ ...plain, ...context }, { ...createTestItem('Milk'), ...item }).join(' ')).toBe(expected);
});

test.each<[string, Partial<ItemMenuContext>, Partial<DisplayItem>, number, [number, number]]>([
  ['title and two rows', {}, {}, 844, [0.3, 0.4]],
  ['a row for each that may show', { isMoveCategoryEnabled: true }, bySam, 844, [0.5, 0.6]],
  ['one more for offers', inStore, { productRecommendationList: [{}] }, 751, [0.5, 0.6]],
  ['two on a low screen', inStore, { productRecommendationList: [{}] }, 750, [0.6, 0.7]],
])('how high the menu is: %s', (_, context, item, windowHeight, [initial, final]) => {
  const positions = menuPositions({ ...plain, ...context }, { ...createTestItem('Milk'), ...item }, windowHeight);
  expect(positions.initialPosition).toBeCloseTo(initial);
  expect(positions.finalPosition).toBeCloseTo(final);
});
