/** The marketplace's page where the customer orders what a shopping tab is for. */
import { ActivityLifeCycleStatus } from '~/sdk/activities/engine/lifeCycle';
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
  /** Another time makes the page load anew. */
  readonly time: number;
};

/** Nothing where the customer orders nothing, or has not said yet where. */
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

/** What an order depends on, in whatever sequence the items come. */
export const orderedItemsSelector = createSelector([currentListItemsSelector], (items) =>
  items
    .map(({ value, quantity, completed }) => `${value} ${quantity} ${completed}`)
    .sort()
    .join('\n'),
);

/** The service knows the lists as they are shown. */
export const areListsSentSelector = createSelector(
  [(state: IAppState) => activityQueueSelector(state)],
  (queue) =>
    !queue.some(
      (change) =>
        change.activityType === ActivityType.WRITE_LIST_DATA && change.getStatus() < ActivityLifeCycleStatus.COMMITTED,
    ),
);
