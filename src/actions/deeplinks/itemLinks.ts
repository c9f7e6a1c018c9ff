/** Adds the items of a link to the default list. Such links are in messages, and in QR codes next to recipes. */
import { onFetchAllItems } from '~/actions/fetch/fetchAllItems';
import { onAddItemWithMetadata } from '~/actions/items/addItems';
import { onSwitchList } from '~/actions/lists/switchList';
import { endEvent } from '~/actions/metrics/recordOutcome';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { currentListIdSelector } from '~/sdk/state/list';
import { defaultListIdSelector } from '~/selectors/currentList';
import { createSameCustomerCheck } from '~/state/auth';
import { type AppParams, toText, toTextList } from '~/state/deeplinks/appParams';
import { EVENT } from '~/state/metrics/events';
import type { DeepLinkResult } from './handleDeeplink';

/** The type of values that are added like typed names. Links support no other type. */
const ITEM_NAME = 'itemName';

type Link = Pick<AppParams, 'itemValues' | 'itemTypes' | 'source'>;

/** Only records a faulty link: the customer sees the list as usual. */
export const handleAddToList =
  (link: Link, forceSync = false, counterName?: string): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, getState, { listApi, kova }) => {
    const isSameCustomer = createSameCustomerCheck(getState);
    const hasLists = currentListIdSelector(getState()) !== '';
    if (!hasLists) await dispatch(onFetchAllItems(EVENT.GET_LIST_ITEMS, forceSync));
    if (!isSameCustomer()) return { shouldFetchListItems: true };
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
