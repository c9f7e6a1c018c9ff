import { uuidV4 } from '~/platform/uuid';
import type { RequestContext } from '~/sdk/model/callerContext';
import { isRecord } from '~/sdk/model/typeGuards';
import type { KOVARecorder } from '../config/kovaRecorder';
import type { QueryParameters } from '../http/dataService';
import type { AllLists, IFullList, ListContainer, ListInfo, ListItem } from '../model/lists';
import type { ListMetadata, Shareable } from '../model/metadata';
import { fieldsOf, readEach, readStrings, stringOr } from '../model/reading';
import { readFullList, readListContainer, readListItem, readLists } from '../model/readLists';
import { readCustomerLocation, readStore } from '../model/readStore';
import type { CustomerLocation, Geolocation, IStore, UnitOfMeasurement } from '../model/stores';
import { API } from './api';
import { HEADERS, toHeaderJson } from './baseService';
import { ListServiceClient, requireReadable, toPathSegment } from './serviceClient';

type Context = RequestContext | null | undefined;
type Query = QueryParameters | null | undefined;
export type ShareableLinkRequest = { listId: string; action: string; shareableMetadata: unknown };
export type RemoteSettingsResponseModel = { remoteSettings: Readonly<Record<string, string>> };
export type SyncListResponse = {
  requestId: string;
  statusMap: ReadonlyMap<string, unknown>;
  syncedListsMap: AllLists;
};

/**
 * Client of the v1 API, which sends and receives whole records. Creations are sent only once: without a response, look
 * up whether the service has carried them out before you send them again.
 */
export class TarvinRESTService extends ListServiceClient {
  async getCsrfToken(counter: KOVARecorder, context?: Context): Promise<string> {
    const { csrfToken } = fieldsOf(await this.call('get', API.GET_CSRF_TOKEN, counter, { context }));
    return requireReadable(stringOr(csrfToken, undefined), false);
  }

  /**
   * Rejects a response without any readable list, unless it is empty: read as a result, it would remove all lists from
   * the screen.
   */
  async getListItems(counter: KOVARecorder, context?: Context, queryParameters?: Query): Promise<AllLists> {
    const body = await this.call('get', API.GET_LIST_ITEMS, counter, { context, queryParameters });
    const lists = readLists(body);
    const isEmpty = isRecord(body) && Object.keys(body).length === 0;
    return requireReadable(lists.size > 0 || isEmpty ? lists : undefined, false);
  }

  async getListItemsById(
    listId: string,
    counter: KOVARecorder,
    context?: Context,
    queryParameters?: Query,
  ): Promise<IFullList> {
    const path = `${API.GET_LIST_ITEMS}/${toPathSegment(listId)}`;
    return requireReadable(readFullList(await this.call('get', path, counter, { context, queryParameters })), false);
  }

  async addListItem(
    value: string,
    listId: string,
    counter: KOVARecorder,
    listItemMetadata: readonly ListMetadata[],
  ): Promise<ListItem> {
    const path = `${API.ADD_LIST_ITEM}/${toPathSegment(listId)}`;
    const response = await this.call('post', path, counter, { body: { value, listItemMetadata }, attempts: 1 });
    return requireReadable(readListItem(response, listId), true);
  }

  deleteListItem(item: ListItem, counter: KOVARecorder): Promise<unknown> {
    return this.call('delete', API.DELETE_LIST_ITEM, counter, { body: item });
  }

  /** Sends only the metadata entries that have a `metadataId`: the service accepts no others. */
  async updateListItem(item: ListItem, counter: KOVARecorder): Promise<ListItem> {
    const listItemMetadata = item.listItemMetadata?.filter((entry) => 'metadataId' in entry && entry.metadataId);
    const body = { ...item, listItemMetadata };
    return requireReadable(readListItem(await this.call('put', API.UPDATE_LIST_ITEM, counter, { body })), true);
  }

  async syncList(outBoundEntries: readonly unknown[], counter: KOVARecorder): Promise<SyncListResponse> {
    const body = {
      outBoundEntries,
      requestId: uuidV4(this.tools.randomBytes),
      featureName: 'NORRA_SHOPPING_LIST',
      syncAttemptTimestamp: this.tools.clock.now(),
    };
    const response = fieldsOf(await this.call('post', API.SYNC_LIST, counter, { body }));
    return {
      requestId: stringOr(response.requestId, ''),
      statusMap: new Map(Object.entries(fieldsOf(response.statusMap))),
      syncedListsMap: readLists(response.syncedListsMap),
    };
  }

  async logEvents(request: object, counter: KOVARecorder): Promise<{ body: unknown }> {
    return { body: await this.sendEvent(API.LOG_EVENTS, request, counter) };
  }

  async publishOstrel(request: object, counter: KOVARecorder): Promise<{ body: unknown }> {
    return { body: await this.sendEvent(API.PUBLISH_OSTREL, request, counter) };
  }

  /** Limits the events in flight. The counter's time starts when the request is sent. */
  private sendEvent(path: string, body: object, { name }: KOVARecorder): Promise<unknown> {
    return this.tools.limitEventRequests(() => this.call('post', path, this.tools.kova.start(name), { body }));
  }

  /** The first argument has no effect: the service has no filter here. */
  getLists(_filter: unknown, counter: KOVARecorder, context?: Context): Promise<unknown> {
    return this.call('get', API.GET_LISTS, counter, { context });
  }

  async createList(listInfo: ListInfo, counter: KOVARecorder): Promise<ListContainer> {
    const options = { body: listInfoBody(listInfo), attempts: 1 } as const;
    return requireReadable(readListContainer(await this.call('post', API.CREATE_LIST, counter, options)), true);
  }

  async updateList(listInfo: ListInfo, counter: KOVARecorder): Promise<ListContainer> {
    const body = listInfoBody(listInfo);
    return requireReadable(readListContainer(await this.call('put', API.UPDATE_LIST, counter, { body })), true);
  }

  async deleteList(listInfo: ListInfo, counter: KOVARecorder): Promise<void> {
    await this.call('delete', API.DELETE_LIST, counter, { body: listInfoBody(listInfo) });
  }

  async upsertShareableLink(upsertRequest: ShareableLinkRequest): Promise<{ shareableMetadata?: Shareable }> {
    const counter = this.tools.kova.start(upsertRequest.action);
    const { shareableMetadata } = fieldsOf(
      await this.call('post', API.UPSERT_SHAREABLE, counter, { body: { upsertRequest } }),
    );
    return isRecord(shareableMetadata) ? { shareableMetadata } : {};
  }

  subscribePlaceForGeofenceNotification(placeId: string, counter: KOVARecorder, context?: Context): Promise<unknown> {
    const path = `${API.SUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION}/${toPathSegment(placeId)}`;
    return this.call('post', path, counter, { body: {}, context });
  }

  unsubscribePlaceForGeofenceNotification(placeId: string, counter: KOVARecorder, context?: Context): Promise<unknown> {
    const path = `${API.UNSUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION}/${toPathSegment(placeId)}`;
    return this.call('post', path, counter, { body: {}, context });
  }

  async getStoresByGeolocation(
    geolocation: Geolocation | null | undefined,
    distance: number,
    unitOfMeasurement: UnitOfMeasurement,
    getSubscribedStores: boolean | undefined,
    counter: KOVARecorder,
    context?: Context,
  ): Promise<readonly IStore[]> {
    if (!geolocation) return [];
    const search = { searchLocation: { geolocation }, searchRadius: { distance, unitOfMeasurement } };
    const [places] = await this.searchPlaces(
      { getSubscribedStores: getSubscribedStores ?? true, ...search },
      counter,
      context,
    );
    return places;
  }

  async getStoresByPostalCode(
    postalCode: string | null | undefined,
    getSubscribedStores: boolean | undefined,
    counter: KOVARecorder,
    context?: Context,
  ): Promise<readonly IStore[]> {
    if (!postalCode) return [];
    const search = { getSubscribedStores: getSubscribedStores ?? true, searchLocation: { postalCode } };
    const [places] = await this.searchPlaces(search, counter, context);
    return places.map(withoutDistance);
  }

  /** Searches around the customer's default address, and also returns its location. */
  async getStoresFromOrbelPostalCode(
    counter: KOVARecorder,
    context?: Context,
  ): Promise<readonly [places: readonly IStore[], customerLocation: CustomerLocation | undefined]> {
    const [places, customerLocation] = await this.searchPlaces({ getSubscribedStores: false }, counter, context);
    return [places.map(withoutDistance), customerLocation];
  }

  private async searchPlaces(search: object, counter: KOVARecorder, context: Context) {
    const response = fieldsOf(await this.call('post', API.GET_ALL_PLACES, counter, { body: search, context }));
    return [readEach(response.places, readStore), readCustomerLocation(response.customerLocation)] as const;
  }

  async updateListMetadata(request: ListContainer, counter: KOVARecorder): Promise<ListContainer> {
    return requireReadable(
      readListContainer(await this.call('put', API.UPDATE_LIST_METADATA, counter, { body: request })),
      false,
    );
  }

  async getShareableById(shareableId: string, counter: KOVARecorder): Promise<{ tarvinShareable?: Shareable }> {
    const path = `${API.GET_SHAREABLE_BY_ID}/${toPathSegment(shareableId)}`;
    const { tarvinShareable } = fieldsOf(await this.call('get', path, counter));
    return isRecord(tarvinShareable) ? { tarvinShareable } : {};
  }

  async getRemoteSettings(names: readonly string[], counter: KOVARecorder): Promise<RemoteSettingsResponseModel> {
    const headers = { [HEADERS.REMOTE_SETTINGS]: toHeaderJson({ remoteSettings: names }) };
    const { remoteSettings } = fieldsOf(await this.call('get', API.GET_REMOTE_SETTINGS, counter, { headers }));
    return { remoteSettings: readStrings(remoteSettings) };
  }
}

const withoutDistance = (store: IStore): IStore => ({ ...store, distance: null });

const listInfoBody = (listInfo: ListInfo) => {
  const { listId, listOfListIds, listName, defaultList, listType, archivedList, version, customerId } = listInfo;
  return { listId, listOfListIds, listName, defaultList, listType, archivedList, version, customerId };
};
