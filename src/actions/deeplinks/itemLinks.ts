/** Links that put items on the default list: from a message, or from a code printed beside a recipe. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onAddItemWithMetadata } from '~/actions/items/addItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { endEvent } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentListIdSelector } from '~/sdk/state/list';
import { defaultListIdSelector } from '~/selectors/currentList';
import { type AppParams, toText, toTextList } from '~/state/deeplinks/appParams';
import { EVENT } from '~/state/metrics/events';
import type { DeepLinkResult } from './handleDeeplink';

/** How the link calls a name that is added as if it had been typed. It knows no other kind. */
const ITEM_NAME = 'itemName';

type Link = Pick<AppParams, 'itemValues' | 'itemTypes' | 'source'>;

/** What is wrong with the link, only events tell: the customer sees their list as ever. */
export const handleAddToList =
  (link: Link, forceSync = false, counterName?: string): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, getState, { listApi, kova }) => {
    const hasLists = currentListIdSelector(getState()) !== '';
    if (!hasLists) await dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync));
    const result = { shouldFetchListItems: hasLists };

    const source = toText(link.source) ?? '';
    const event = listApi.startSDKMetricEvent(EVENT.ADD_ITEM, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    event.addClickEventType(source);
    const fail = (reason: string) => {
      endEvent(event, reason);
      if (counterName) kova.start(counterName).recordStatus(false);
    };

    const values = toTextList(link.itemValues);
    const types = toTextList(link.itemTypes);
    const listId = defaultListIdSelector(getState());
    const currentListId = currentListIdSelector(getState());
    if (listId && currentListId && listId !== currentListId) void dispatch(onSwitchList(listId));
    if (!listId) fail('Could not retrieve default list id');
    else if (values.length !== types.length) fail('Length of list of itemTypes and itemValues does not match');
    else {
      for (const [index, value] of values.entries()) {
        if (types[index] === ITEM_NAME) void dispatch(onAddItemWithMetadata(value, listId, undefined, source));
        else fail('Unsupported keyword type');
      }
    }
    return result;
  };

export const handleRecipeScanLink =
  (link: Link, forceSync: boolean): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, _, { kova }) => {
    const counter = kova.start(EVENT.QR_CODE_INGRESS);
    await dispatch(handleAddToList(link, forceSync, EVENT.ADD_ITEM + EVENT.QR_CODE_DEEP_LINK_EVENT_SUFFIX));
    await dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync));
    counter.record(1, '');
    return { shouldFetchListItems: false };
  };
