/** The marketplace's order page in a shopping tab. */
import { ActivityLifeCycleStatus } from '~/sdk/activities/lifeCycle';
import { ActivityType } from '~/sdk/model/activityType';
import { activityQueueSelector } from '~/sdk/state/activityQueue';
import { currentListItemsSelector } from '~/sdk/state/list';
import { currentListOfListIdsSelector } from '~/selectors/currentList';
import { isGroupByCategorySelector } from '~/selectors/preferences';
import { createSelector } from '~/state/createSelector';
import { storeShoppingPreferenceSelector } from '~/state/shopping/onlineShoppingRoot';
import { orderPageUrl } from '~/state/shopping/orderPage';
import { orderPageIdOf } from '~/state/shopping/places';
import { placeOf } from '~/state/shopping/storeSelections';
import type { IAppState } from '~/state/state';

type Page = {
  readonly siteUrl: string;
  /** Change it to reload the page. */
  readonly time: number;
};

/** Returns the page's URL, or `undefined` in the in-store mode or without a chosen location. */
export function tabOrderPageSelector(state: IAppState, brandId: string, { siteUrl, time }: Page): string | undefined {
  const preference = storeShoppingPreferenceSelector(state, brandId);
  const addressId = preference && orderPageIdOf(placeOf(preference));
  if (!addressId) return undefined;
  return orderPageUrl(siteUrl, {
    isGroupByCategory: isGroupByCategorySelector(state),
    listOfListIds: currentListOfListIdsSelector(state) ?? [],
    brandId,
    role: preference.shoppingMode.toLowerCase(),
    addressId,
    t: time,
    isTabCx: true,
  });
}

/** Changes if the items of an order change, but not with their sequence. */
export const orderedItemsSelector = createSelector([currentListItemsSelector], (items) =>
  items
    .map(({ value, quantity, completed }) => `${value} ${quantity} ${completed}`)
    .sort()
    .join('\n'),
);

/** Whether all changes to lists have reached the service. */
export const areListsSentSelector = createSelector(
  [(state: IAppState) => activityQueueSelector(state)],
  (queue) =>
    !queue.some(
      (change) =>
        change.activityType === ActivityType.WRITE_LIST_DATA && change.getStatus() < ActivityLifeCycleStatus.COMMITTED,
    ),
);
