import { LogLevel } from '~/actions/listService/listService';
import { recordOutcome } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { type Categories, categoriesOf, getListItemCategory, INVALID_OTHER_CATEGORY_ID } from '~/lists/categories';
import type { Clock } from '~/platform/interfaces';
import { CategoryType } from '~/sdk/model/enumerations';
import type { ListItem } from '~/sdk/model/lists';
import {
  type CategoryOverrideMetadata,
  isCategoryOverrideMetadata,
  type ListMetadata,
  MetadataType,
} from '~/sdk/model/metadata';
import { API } from '~/sdk/services/api';
import { allListsSelector, currentListSelector } from '~/sdk/state/list';
import { changeCategoryComplete } from '~/sdk/state/listActions';
import { storedItemSelector } from '~/selectors/currentList';
import { EVENT } from '~/state/metrics/events';

/**
 * Moves all items with this item's name to another category, once the service has confirmed it. Resolves to whether it
 * has. Shows no message after a failure: that is left to the caller.
 */
export const onChangeItemCategory =
  (
    item: ListItem,
    categoryId: number,
    clickEventType: string = EVENT.CLICK_ITEM_BOTTOM_SHEET,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState, { listApi, listService, metrics, kova, clock }) => {
    const event = metrics.startLogQuarn(EVENT.CHANGE_ITEM_CATEGORY).addClickEventType(clickEventType);
    const state = getState();
    const list = allListsSelector(state).get(item.mergedListId) ?? currentListSelector(state);
    if (!list) {
      event.recordFailure('No current list');
      return false;
    }
    const categories = categoriesOf(list.listMetadata);
    if (categories.otherCategoryId === INVALID_OTHER_CATEGORY_ID) {
      const message = 'Category OTHER missing in gorcery list categoryMap';
      listService.logDebugData(message, clock.now(), LogLevel.Error).catch(() => undefined);
      return false;
    }
    event.addItemProperties(item, 0);
    const { listInfo } = list;
    const updateCategory = async () => {
      const request = { listInfo, listMetadata: [overrideOf(categories, item, categoryId, clock)] };
      const response = await listApi.updateListMetadata(request, kova.start(API.UPDATE_LIST_METADATA));
      const categoryOverride = findOverride(response.listMetadata ?? [], item);
      if (!categoryOverride) throw new Error('Unknown error');
      listApi.ignoreReadsInFlight(listInfo.listId);
      dispatch(changeCategoryComplete(listInfo, categoryOverride));
      event
        .addItemOriginalCategory(getListItemCategory(categories, storedItemSelector(state, item) ?? item))
        .addItemCategory(categories.categoryMap.get(categoryId));
    };
    return recordOutcome(event, updateCategory, { defaultMessage: 'UNKNOWN' }).then(
      () => true,
      () => false,
    );
  };

/** Updates the existing override if there is one: a list has one for each name, ignoring case. */
const overrideOf = ({ overrideMap }: Categories, { value }: ListItem, categoryId: number, clock: Clock) => ({
  ...(overrideMap.get(value.toLowerCase()) ?? createCategoryOverride(value, categoryId, clock.now())),
  categoryId,
});

export const createCategoryOverride = (
  keyword: string,
  categoryId: number,
  createTime: number,
): CategoryOverrideMetadata => ({
  type: MetadataType.CATEGORY_OVERRIDE_METADATA,
  version: 0,
  keyword,
  categoryId,
  categoryType: CategoryType.GROCERY_CATEGORY_TYPE,
  createTime,
  createClientIdentity: 'bazro',
});

/** The response contains all overrides of the list. */
function findOverride(entries: readonly ListMetadata[], { value }: ListItem) {
  const overrides = entries.filter(isCategoryOverrideMetadata);
  return overrides.find(({ keyword }) => keyword.toLowerCase() === value.toLowerCase()) ?? overrides[0];
}
