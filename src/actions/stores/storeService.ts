import { API, type Operation } from '~/actions/listService/api';
import { type HeaderOptions, type RestDependencies, RestService } from '~/actions/listService/restService';
import { ignoreResult } from '~/actions/metrics/recordOutcome';
import type { LorunService } from '~/actions/thunk';
import type { ApplicationContext } from '~/core/context/applicationContext';
import { getLocalizedConstants } from '~/resources/constants';
import { bannerManager } from '~/resources/notices';
import { Pages } from '~/resources/pages';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { HttpHeaders } from '~/sdk/http/fetch';
import { RequestError } from '~/sdk/http/requestError';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { fieldsOf, readEach } from '~/sdk/model/reading';
import { readCustomerLocation, readStore } from '~/sdk/model/readStore';
import { type CustomerLocation, type Geolocation, type IStore, UnitOfMeasurement } from '~/sdk/model/stores';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { HEADERS, toHeaderJson } from '~/sdk/services/baseService';
import { createSameOwnerCheck } from '~/sdk/services/queueOwner';
import { EVENT } from '~/state/metrics/events';
import type { LocationService } from './locationService';
import { requestStorePermissions } from './storePermissions';

type Stores = readonly IStore[];

type Dependencies = RestDependencies & {
  readonly applicationContext: ApplicationContext;
  readonly listApi: Pick<ListSdk, 'startSDKMetricEvent'>;
  readonly lorunService: LorunService;
  readonly locationService: LocationService;
  readonly os: string;
};

const SEARCH_RADIUS = 50;

/**
 * Finds stores, and manages the notifications that the customer gets near them. Calls bypass the activity queue, as the
 * caller waits for the response. The service knows stores in the United States only.
 */
export class StoreService extends RestService {
  /** By `StoreScope.name`. */
  private readonly newestSearches = new Map<string, object>();

  constructor(private readonly host: Dependencies) {
    super(host);
  }

  subscribeToStore({ id }: IStore): Promise<unknown> {
    return this.callTarvin(API.SUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION, { id, body: {} });
  }

  unsubscribeFromStore({ id }: IStore): Promise<unknown> {
    return this.callTarvin(API.UNSUBSCRIBE_PLACE_FOR_GEOFENCE_NOTIFICATION, { id, body: {} });
  }

  /** Without `position`, asks the host for it. `null` means that it is unknown. */
  async getStoresFromCurrentLocation(getSubscribedStores: boolean, position?: Geolocation | null): Promise<Stores> {
    const { locationService } = this.host;
    if (position === undefined && !(await locationService.checkLocationPermission())) return [];
    const geolocation = position === undefined ? await locationService.getCurrentLocation() : position;
    if (!geolocation) return [];
    return this.getStoresByGeolocation(geolocation, SEARCH_RADIUS, UnitOfMeasurement.MILES, getSubscribedStores);
  }

  /** Finds stores near the customer's default address, and returns its location, too. */
  async getStoresFromOrbelPostalCode(): Promise<readonly [Stores, CustomerLocation | undefined]> {
    const response = await this.search({ getSubscribedStores: false });
    return [readStores(response).map(withoutDistance), readCustomerLocation(response.customerLocation)];
  }

  async getStoresByGeolocation(
    geolocation: Geolocation,
    distance: number,
    unitOfMeasurement: UnitOfMeasurement,
    getSubscribedStores = true,
  ): Promise<Stores> {
    const searchRadius = { distance, unitOfMeasurement };
    return readStores(await this.search({ getSubscribedStores, searchLocation: { geolocation }, searchRadius }));
  }

  async getStoresByPostalCode(postalCode: string, getSubscribedStores = true): Promise<Stores> {
    return readStores(await this.search({ getSubscribedStores, searchLocation: { postalCode } })).map(withoutDistance);
  }

  async getStoreInfo(placeIds: readonly string[]): Promise<Stores> {
    return readStores(await this.callTarvin(API.GET_PLACES_BY_IDS, { body: { placeIds } }));
  }

  /** The returned function says whether this search is still the newest of its scope. */
  startSearch(scope: string): () => boolean {
    const search = {};
    this.newestSearches.set(scope, search);
    return () => this.newestSearches.get(scope) === search;
  }

  /** Turns notifications on for the account. Each store needs a subscription, too. */
  subscribeToGeofenceNotification(): Promise<unknown> {
    return this.callTarvin(API.SUBSCRIBE_TO_GEOFENCE_NOTIFICATION);
  }

  /**
   * Asks for the permissions that notifications need. If the customer grants them, opens the page of stores. Calls
   * `done` in both cases.
   */
  checkPermissions(done: () => void): Promise<void> {
    return this.requestPermissions(done, () =>
      bannerManager.renderBanner({ message: getLocalizedConstants().LOCATION_DENIED_REMINDER }),
    );
  }

  /** Like `checkPermissions`, but shows no reminder if a permission is denied. */
  checkStoreSelectionPermissions(done: () => void): Promise<void> {
    return this.requestPermissions(done, () => {});
  }

  navigateToStoreSelectionPage(): void {
    const { listApi, applicationContext } = this.host;
    const event = listApi.startSDKMetricEvent(
      EVENT.SHOW_GEOFENCING_STORE_SELECTION_PAGE,
      PUBLISH_SINK_CONFIG.QUARN_ONLY,
    );
    ignoreResult(event.recordEvent());
    applicationContext.getAppNavModule().forward(Pages.Store_Selection_Page, {});
  }

  protected override async constructHeaders(
    operation: Operation,
    headerOptions: HeaderOptions,
    customer: string | undefined,
  ): Promise<HttpHeaders> {
    const headers = await super.constructHeaders(operation, headerOptions, customer);
    const lorunAppId = (await this.host.lorunService.getLORUNApplicationId()) || undefined;
    return { ...headers, [HEADERS.CONTEXT]: toHeaderJson({ lorunAppId }) };
  }

  private requestPermissions(done: () => void, onDenied: () => void): Promise<void> {
    return requestStorePermissions(this.host, {
      onGranted: () => {
        this.navigateToStoreSelectionPage();
        done();
      },
      onDenied: () => {
        onDenied();
        done();
      },
    });
  }

  private async search(body: object) {
    const isSameCustomer = createSameOwnerCheck(this.host);
    const marketplace = await this.host.modules.getLocalizationModuleService().getMarketplaceAsync();
    // The search may contain a postal code that the previous customer has typed.
    if (!isSameCustomer()) throw new RequestError(ACTIVITY_IGNORED, false);
    return marketplace === 'US' ? fieldsOf(await this.callTarvin(API.GET_ALL_PLACES, { body })) : {};
  }
}

const readStores = (response: unknown) => readEach(fieldsOf(response).places, readStore);

const withoutDistance = (store: IStore): IStore => ({ ...store, distance: null });
