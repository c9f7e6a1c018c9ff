/** What the tab of one brand needs to know of its stores. */
import { isProductRecommendationsMetadata } from '~/sdk/model/metadata';
import type { IStore } from '~/sdk/model/stores';
import { currentListItemsSelector } from '~/sdk/state/list';
import type { IAppState } from '~/state/state';
import { tabStoreChoiceSelector } from './selectedStore';

/** Of the last search. */
export const closestStoreSelector = (state: IAppState, brandId: string): IStore | undefined =>
  tabStoreChoiceSelector(state, brandId)?.storeList?.[0];

/** Whether the list has come with the brand's products: it has them for all its items, or for none. */
export const hasBrandProductRecommendationSelector = (state: IAppState, brandId: string): boolean =>
  currentListItemsSelector(state)[0]?.listItemMetadata?.some(
    (entry) => isProductRecommendationsMetadata(entry) && entry.brandId === brandId,
  ) ?? false;
