import type { LorunService } from '~/actions/thunk';
import type { SdkTools } from '~/sdk/config/tools';
import type { HttpHeaders } from '~/sdk/http/fetch';
import type { ILogEventRequest } from '~/sdk/metrics/sinkRecords';
import type { ListItem } from '~/sdk/model/lists';
import { fieldsOf, readEach, readStrings } from '~/sdk/model/reading';
import { isRecord } from '~/sdk/model/typeGuards';
import { HEADERS, toHeaderJson } from '~/sdk/services/baseService';
import { waitForHostDetails } from '~/sdk/services/waitForHost';
import { storeInformation } from '~/selectors/inStoreContext';
import { getJSONStoreState } from '~/selectors/stateDump';
import { sessionIdSelector } from '~/state/appState';
import { directedIdSelector } from '~/state/auth';
import { readWishList, type WishList } from '~/state/corvaneList';
import { type Preferences, type RemoteSettings, readPreferences } from '~/state/remoteConfig';
import type { IAppState } from '~/state/state';
import { API, type Operation } from './api';
import { type HeaderOptions, type RestDependencies, RestService } from './restService';

/** Where a list is stored: with the shopping lists, or with the account's wish lists. */
export const DataStore = { NORRA_LIST: 'NORRA_LIST', WISH_LIST: 'WISH_LIST' } as const;
export type ListLocation = { readonly listId: string; readonly dataStore: keyof typeof DataStore };

export const LogLevel = { Debug: 'Debug', Info: 'Info', Error: 'Error' } as const;

type Dependencies = RestDependencies &
  Pick<SdkTools, 'limitEventRequests'> & {
    readonly lorunService: Pick<LorunService, 'getLORUNApplicationId'>;
    getState(): IAppState;
  };

/** The app's own requests to the list service: wish lists, settings, analytics and diagnostics. */
export class ListService extends RestService {
  constructor(private readonly host: Dependencies) {
    super(host);
  }

  async fetchCorvaneLists(): Promise<readonly WishList[]> {
    const response = await this.callTarvin(API.GET_LIST_INFOS, { query: { dataStore: DataStore.WISH_LIST } });
    // Don't treat it as an empty array, which would delete the stored lists.
    if (!Array.isArray(response)) throw new Error('Unknown_error');
    return readEach(response, readWishList);
  }

  moveListItem(item: ListItem, origin: ListLocation, destination: ListLocation): Promise<unknown> {
    return this.callTarvin(API.MOVE_LIST_ITEMS, { body: { listItems: [item], origin, destination } });
  }

  logEvents(event: ILogEventRequest): Promise<unknown> {
    return this.host.limitEventRequests(() => this.callTarvin(API.LOG_EVENTS, { body: event }));
  }

  logMetadata(record: object): Promise<unknown> {
    return this.callTarvin(API.LOG_METADATA, { body: record });
  }

  /** Sends diagnostics with a dump of the whole state. */
  logDebugData(
    eventName: string,
    eventTime: number,
    logLevel: keyof typeof LogLevel = LogLevel.Debug,
    exception?: Error,
  ): Promise<unknown> {
    const state = this.host.getState();
    const body = {
      directedUserId: directedIdSelector(state),
      eventName,
      dataVersion: 1,
      eventTime,
      isOnline: state.network.isOnline,
      isException: exception !== undefined,
      exceptionType: exception?.name ?? '',
      failureStackTrace: exception?.stack ?? '',
      rawData: getJSONStoreState(this.host.getState, this.host.kova),
      sessionId: sessionIdSelector(state),
    };
    return this.callTarvin(API.LOG_DEBUG_DATA, { body, query: { logLevel, eventName } });
  }

  /** Fetches the treatments of these experiments, and the customer's other preferences. `undefined` if unreadable. */
  async getPreferences(treatments: readonly string[]): Promise<Preferences | undefined> {
    const marketplace = await this.findMarketplace();
    const response = await this.callTarvin(API.GET_PREFERENCES, { treatments: treatments.join(','), marketplace });
    return isRecord(response) ? readPreferences(response) : undefined;
  }

  async getRemoteSettings(remoteSettings: readonly string[]): Promise<{ remoteSettings: RemoteSettings }> {
    const marketplace = await this.findMarketplace();
    const extra = { [HEADERS.REMOTE_SETTINGS]: toHeaderJson({ remoteSettings }) };
    const response = await this.callTarvin(API.GET_REMOTE_SETTINGS, { marketplace, extra });
    return { remoteSettings: readStrings(fieldsOf(response).remoteSettings) };
  }

  protected override async constructHeaders(
    operation: Operation,
    headerOptions: HeaderOptions,
    customer: string | undefined,
  ): Promise<HttpHeaders> {
    const headers = await super.constructHeaders(operation, headerOptions, customer);
    const store = storeInformation(this.host.getState());
    if (!store) return headers;
    const context = { storeInformation: store, lorunAppId: await this.host.lorunService.getLORUNApplicationId() };
    return { ...headers, [HEADERS.CONTEXT]: toHeaderJson(context) };
  }

  /** `undefined` if the host can't name it. Requests then omit the header. */
  private findMarketplace(): Promise<string | undefined> {
    const { modules, timers } = this.host;
    return waitForHostDetails(timers, modules.getLocalizationModuleService().getMarketplaceAsync());
  }
}
