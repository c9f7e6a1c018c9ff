/** All ways to add an item to a list. */

import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { trimName } from '~/lists/items';
import type { EventProperties } from '~/sdk/model/callerContext';
import type { ListMetadata } from '~/sdk/model/metadata';
import { currentListIdSelector } from '~/sdk/state/list';
import { EVENT } from '~/state/metrics/events';
import { ADD_TO_LIST, itemSuffix, WidgetEventSubscription } from '~/state/suggestions/widgetEvents';
import { type WidgetId, type WidgetItem, widgetClickEventTypeMap } from '~/state/suggestions/widgetItems';
import { write } from './write';

/** Prefix of the click type of items from the QR code of a recipe. */
const SCAN_RECIPE_INGRESS_SOURCE = 'Scan_recipe';

const notifyWidgets = (name: string) => WidgetEventSubscription.emitEvent(ADD_TO_LIST, itemSuffix(name));

/** Adds an item that the customer has typed. */
export const onAddItemKeyword =
  (name: string, listId: string): AppThunk<Promise<boolean>> =>
  (dispatch) => {
    notifyWidgets(name);
    return dispatch(onAddItemWithMetadata(name, listId, [], EVENT.ADD_ITEM_TYPED));
  };

export const onAddItemWithMetadata =
  (
    name: string,
    listId: string,
    metadata: readonly ListMetadata[] | undefined,
    clickEventType: string,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, _, { kova }) => {
    const trimmed = trimName(name);
    if (trimmed === '') return false;
    const addition = {
      name: trimmed,
      listId,
      metadata,
      eventProperties: { clickEventType },
      eventType: EVENT.ADD_ITEM,
    };
    const isAdded = await dispatch(write((writer) => writer.add(addition)));
    if (!isAdded && clickEventType.startsWith(SCAN_RECIPE_INGRESS_SOURCE)) {
      kova.start(EVENT.ADD_ITEM + EVENT.QR_CODE_DEEP_LINK_EVENT_SUFFIX).recordStatus(false);
    }
    return isAdded;
  };

export const onAddItems =
  (names: readonly string[], listId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await Promise.all(names.map((name) => dispatch(onAddItemKeyword(name, listId))));
  };

/** Adds the item on a card of a suggestion widget to the current list. */
export const onAddItemFromWidget =
  (item: WidgetItem, keywordIndex: number, widgetId: WidgetId): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    notifyWidgets(item.name);
    const { modelType = 'NonKeyword', modelVersion = '1' } = item.keywordRecommendationMetadata ?? {};
    const eventProperties = {
      clickEventType: widgetClickEventTypeMap[widgetId],
      modelType,
      modelVersion,
      keywordIndex,
    };
    const listId = currentListIdSelector(getState());
    return dispatch(
      addItemFromSource(item.name, listId, item.category || 'Other', EVENT.ADD_ITEM_PAGE, eventProperties),
    );
  };

export const onAddItemFromAutoComplete =
  (name: string, listId: string, category?: string): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    notifyWidgets(name);
    const isV2 = featureStore().isAutoCompleteV2EnabledForAddItemAffordance(getState());
    const clickEventType = isV2 ? EVENT.AUTOCOMPLETE_ADD_V2 : EVENT.AUTOCOMPLETE_ADD;
    return dispatch(addItemFromSource(name, listId, category, EVENT.ADD_ITEM_PAGE, { clickEventType }));
  };

/** `eventType` is the page that showed the recommendation. */
export const onAddItemFromRecommendation = (name: string, listId: string, category: string, eventType: string) =>
  addItemFromSource(name, listId, category, eventType, { clickEventType: EVENT.RECOMMENDATIONS_ADD });

export const addItemFromSource = (
  name: string,
  listId: string,
  category: string | undefined,
  eventType: string,
  eventProperties: EventProperties,
) => write((writer) => writer.add({ name: name.trim(), listId, category, eventProperties, eventType }));
