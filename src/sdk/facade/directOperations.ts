/**
 * Operations that bypass the activity queue: the state doesn't change before the response, a missing network makes them
 * fail, and errors are those of the client. The caller starts the counter, and calls `ignoreReadsInFlight` for a list
 * that has changed.
 */

import type { RequestContext } from '~/sdk/model/callerContext';
import type { KOVARecorder } from '../config/kovaRecorder';
import type { SdkTools } from '../config/tools';
import { LIST_SDK_PREFIX } from '../metrics/metricsConstants';
import type { ListContainer, ListItem } from '../model/lists';
import type { ListMetadata } from '../model/metadata';
import type { StateStore } from '../state/stateStore';
import { createShoppingClients } from './shoppingClients';

export function createDirectOperations(tools: SdkTools, getStateStore: () => StateStore) {
  const service = tools.services.v1;
  const shopping = createShoppingClients(tools);

  return {
    addItemToList: async (
      value: string,
      listId: string,
      _ignored: unknown,
      counter: KOVARecorder,
      listItemMetadata: readonly ListMetadata[] = [],
    ) => (await service()).addListItem(value, listId, counter, listItemMetadata),
    deleteListItem: async (item: ListItem, counter: KOVARecorder) => (await service()).deleteListItem(item, counter),
    updateListItem: async (item: ListItem, counter: KOVARecorder) => (await service()).updateListItem(item, counter),
    getAllLists: async (counter: KOVARecorder, contextHeader?: RequestContext | null) =>
      (await service()).getListItems(counter, contextHeader),
    publishOstrel: async (record: object, counter: KOVARecorder) => (await service()).publishOstrel(record, counter),

    updateListMetadata: async (request: ListContainer, counter: KOVARecorder) =>
      (await service()).updateListMetadata(request, counter),
    upsertShareableLink: async (listId: string, action: string, shareableMetadata: unknown) =>
      (await service()).upsertShareableLink({ listId, action, shareableMetadata }),
    getShareableById: async (shareId: string, counter: KOVARecorder) =>
      (await service()).getShareableById(shareId, counter),

    getRemoteSettings: async (names: readonly string[], eventName: string) =>
      (await service()).getRemoteSettings(names, tools.kova.start(LIST_SDK_PREFIX + eventName)),

    fetchCsrfTokensAsync: async (eventName: string, scopes: readonly string[]) => {
      const { dispatch, getState } = getStateStore();
      return (await shopping.csrfTokens(eventName)).getCsrfTokens(scopes, dispatch, getState);
    },
    getShoppingMetadata: async (brandTypes?: readonly string[]) => {
      const { dispatch, getState } = getStateStore();
      return (await shopping.shoppingMetadata()).getShoppingMetadata(dispatch, getState, brandTypes);
    },
  };
}
