import type { KOVARecorder } from '../config/kovaRecorder';
import type { AllLists, IFullList, ListContainer, ListInfo, ListItem } from '../model/lists';
import type { ListMetadata } from '../model/metadata';
import type { CustomerLocation, Geolocation, IStore, UnitOfMeasurement } from '../model/stores';

/** Where the customer shops, sent along with reads so that the service can add what it knows of that store. */
export type RequestContext = Readonly<Record<string, unknown>>;
export type QueryParameters = Readonly<Record<string, string | number | boolean>>;
export type ShareableLinkRequest = { listId: string; action: string; shareableMetadata: unknown };
export type SyncListAnswer = {
  requestId: string;
  statusMap: ReadonlyMap<string, unknown>;
  syncedListsMap: AllLists;
};

export type TarvinRESTService = {
  getCsrfToken(counter: KOVARecorder, context?: RequestContext): Promise<string>;
  getListItems(counter: KOVARecorder, context?: RequestContext, query?: QueryParameters): Promise<AllLists>;
  getListItemsById(
    listId: string,
    counter: KOVARecorder,
    context?: RequestContext,
    query?: QueryParameters,
  ): Promise<IFullList>;
  addListItem(
    value: string,
    listId: string,
    counter: KOVARecorder,
    listItemMetadata: readonly ListMetadata[],
  ): Promise<ListItem>;
  deleteListItem(item: ListItem, counter: KOVARecorder): Promise<unknown>;
  updateListItem(item: ListItem, counter: KOVARecorder): Promise<ListItem>;
  syncList(outBoundEntries: readonly unknown[], counter: KOVARecorder): Promise<SyncListAnswer>;
  logEvents(request: object, counter: KOVARecorder): Promise<{ body: unknown }>;
  publishOstrel(request: object, counter: KOVARecorder): Promise<{ body: unknown }>;
  getLists(filter: unknown, counter: KOVARecorder, context?: RequestContext): Promise<unknown>;
  createList(listInfo: ListInfo, counter: KOVARecorder): Promise<ListContainer>;
  updateList(listInfo: ListInfo, counter: KOVARecorder): Promise<ListContainer>;
  deleteList(listInfo: ListInfo, counter: KOVARecorder): Promise<void>;
  upsertShareableLink(request: ShareableLinkRequest): Promise<unknown>;
  subscribePlaceForGeofenceNotification(
    placeId: string,
    counter: KOVARecorder,
    context?: RequestContext,
  ): Promise<unknown>;
  unsubscribePlaceForGeofenceNotification(
    placeId: string,
    counter: KOVARecorder,
    context?: RequestContext,
  ): Promise<unknown>;
  getStoresByGeolocation(
    geolocation: Geolocation | null | undefined,
    distance: number,
    unitOfMeasurement: UnitOfMeasurement,
    getSubscribedStores: boolean | undefined,
    counter: KOVARecorder,
    context?: RequestContext,
  ): Promise<readonly IStore[]>;
  getStoresByPostalCode(
    postalCode: string | null | undefined,
    getSubscribedStores: boolean | undefined,
    counter: KOVARecorder,
    context?: RequestContext,
  ): Promise<readonly IStore[]>;
  getStoresFromOrbelPostalCode(
    counter: KOVARecorder,
    context?: RequestContext,
  ): Promise<readonly [places: readonly IStore[], customerLocation: CustomerLocation | undefined]>;
  updateListMetadata(request: ListContainer, counter: KOVARecorder): Promise<ListContainer>;
  getShareableById(shareableId: string, counter: KOVARecorder): Promise<unknown>;
  getRemoteSettings(names: readonly string[], counter: KOVARecorder): Promise<unknown>;
};
