import { featureStore } from '~/core/features/current';
import type { DisplayItem } from '~/lists/displayItem';
import { isItemReadOnly } from '~/lists/items';
import { isDefaultList } from '~/sdk/model/lists';
import { isOnlineSelector } from '~/sdk/state/network';
import { currentListInfoSelector, isCurrentListSharedSelector } from '~/selectors/currentList';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import {
  brandIdForShopTheKeywordSelector,
  shouldDisplayBrandLogoHeader,
  shouldDisplayShopTheKeyword,
  shouldShowInStore,
  shouldShowShopForSection,
  shouldShowShopOnCorvane,
} from '~/selectors/shopping/itemOffers';
import { isShoppingTabOpenSelector } from '~/selectors/tabs';
import { corvaneListsSelector } from '~/state/corvaneList';
import type { IAppState } from '~/state/state';
import { BS_FINAL_POSITION } from '~/ui/kit/sheet/sheetRules';

/** What the menu depends on besides its item. Read once, when the menu opens. */
export type ItemMenuContext = ReturnType<typeof itemMenuContext>;

export const itemMenuContext = (state: IAppState, item: DisplayItem) => ({
  isOnline: isOnlineSelector(state),
  isMoveCategoryEnabled: isGroupByCategorySelector(state),
  isMoveToAnotherListEnabled: checkIsMoveToAnotherListEnabled(state),
  isItemFromSharedList: isCurrentListSharedSelector(state),
  isQuantityEnabled: featureStore().isQuantityFeatureEnabled(state),
  isNoteEnabled: featureStore().isNoteFeatureEnabled(state),
  isShopOnCorvaneEnabled: featureStore().isShopOnCorvaneEnabled(state),
  isCategoryOverrideRedesignEnabled: featureStore().isCategoryOverrideRedesignEnabled(state),
  displayInStoreView: shouldShowInStore(state),
  shouldDisplayShopTheKeyword: shouldDisplayShopTheKeyword(state, item, !isShoppingTabOpenSelector(state)),
  shouldDisplayBrandLogoHeader: shouldDisplayBrandLogoHeader(state, !isShoppingTabOpenSelector(state)),
  shouldShowShopForSection: shouldShowShopForSection(state),
  shouldShowShopOnCorvane: shouldShowShopOnCorvane(state, !isShoppingTabOpenSelector(state)),
  brandId: brandIdForShopTheKeywordSelector(state),
});

/** Items can only leave the customer's default list, and only if the account has another list. */
function checkIsMoveToAnotherListEnabled(state: IAppState): boolean {
  const info = currentListInfoSelector(state);
  return (
    featureStore().isMoveToAnotherListEnabledSelector(state) &&
    corvaneListsSelector(state).length > 0 &&
    isDefaultList(info) &&
    info?.listType === 'SHOPPING_LIST'
  );
}

type Condition = (context: ItemMenuContext, item: DisplayItem) => boolean;

const isInStore: Condition = ({ displayInStoreView }, { completed }) => displayInStoreView && !completed;
const hasOffers = ({ productRecommendationList }: DisplayItem) => Boolean(productRecommendationList?.length);
const canChangeCategory: Condition = ({ isOnline }, { completed }) => isOnline && !completed;
const canMoveToAnotherList: Condition = (context, item) =>
  context.isMoveToAnotherListEnabled && !isItemReadOnly(item) && canChangeCategory(context, item);

/** Whether the item names who added it, and hasn't changed since. */
const hasSpeaker: Condition = ({ isItemFromSharedList }, { updatedDateTime, createdDateTime, formattedName }) =>
  !isItemFromSharedList && updatedDateTime === createdDateTime && Boolean(formattedName);

/** When each row shows, from top to bottom. Add new rows to `menuPositions`, too, or the sheet opens too low. */
const conditions = {
  quantity: ({ isQuantityEnabled }) => isQuantityEnabled,
  note: ({ isNoteEnabled }) => isNoteEnabled,
  shopTheKeyword: ({ shouldDisplayShopTheKeyword: isShown }) => isShown,
  inStoreOffers: (context, item) => isInStore(context, item) && hasOffers(item),
  shopInsteadOfStore: (context, item) => isInStore(context, item) && !hasOffers(item) && context.isShopOnCorvaneEnabled,
  shopInstead: (context) => context.shouldShowShopOnCorvane,
  shopFor: (context) => context.shouldShowShopForSection,
  changeCategory: (context, item) => context.isMoveCategoryEnabled && canChangeCategory(context, item),
  moveToAnotherList: canMoveToAnotherList,
  edit: (_, item) => !isItemReadOnly(item),
  delete: () => true,
  speakerFeedback: hasSpeaker,
} satisfies Record<string, Condition>;

export type MenuRow = keyof typeof conditions;

/**
 * `openedItem` is the item as it was when the menu opened. The feedback on its speaker changes the item, but the row
 * stays and says thanks.
 */
export const menuRows = (context: ItemMenuContext, item: DisplayItem, openedItem = item): readonly MenuRow[] =>
  (Object.keys(conditions) as MenuRow[]).filter((row) =>
    conditions[row](context, row === 'speakerFeedback' ? openedItem : item),
  );

const TALL_SCREEN_HEIGHT_THRESHOLD = 750;

/** Returns shares of the window's height: a tenth for the title and for each row that could show. */
export function menuPositions(context: ItemMenuContext, item: DisplayItem, windowHeight: number) {
  const possibleRows: readonly boolean[] = [
    true, // edit
    true, // delete
    context.isShopOnCorvaneEnabled,
    hasSpeaker(context, item),
    context.isMoveCategoryEnabled && canChangeCategory(context, item),
    canMoveToAnotherList(context, item),
    context.isNoteEnabled,
    context.isQuantityEnabled,
  ];
  const hasProducts = context.shouldDisplayShopTheKeyword || (context.displayInStoreView && hasOffers(item));
  const extra = hasProducts ? (windowHeight > TALL_SCREEN_HEIGHT_THRESHOLD ? 1 : 2) : 0;
  const tenths = possibleRows.filter(Boolean).length + 1 + extra;
  // A larger initial position would open the sheet at a quarter of the window.
  return { initialPosition: Math.min(0.1 * tenths, BS_FINAL_POSITION), finalPosition: 0.1 * (tenths + 1) };
}
