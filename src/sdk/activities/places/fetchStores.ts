import type { SdkTools } from '~/sdk/config/tools';
import { ActivityType } from '~/sdk/model/activityType';
import type { RequestContext } from '~/sdk/model/callerContext';
import { type CustomerLocation, type Geolocation, type IStore, UnitOfMeasurement } from '~/sdk/model/stores';
import { isArrayOf, isBoolean, isString, optional } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { AbstractActivity, type BaseFields, type Dispatch } from '../activity';
import { activityLifeCycle, additionalBIParam, contextHeader, eventName } from '../commonFields';
import { toNamedFields, type ValuesOf } from '../fields';
import { isGeolocation, isStore, LOCATION_OPERATIONS } from './placeFields';
import {
  fetchStoresListFailure,
  fetchStoresListStart,
  fetchStoresListSuccess,
  setCustomerLocation,
  setPostalCode,
  unsetPostalCode,
} from './storeActions';
import { fetchStoreCount, reduceStoreList, toStoreList } from './storeList';

export type StoreSearchResult = { places: readonly IStore[]; customerLocation: CustomerLocation | undefined };
/** An `Error` is a successful search without a result. Its message is for the customer. */
type Outcome = StoreSearchResult | Error;

type SearchFields = BaseFields & {
  readonly isSubscribed: boolean;
  readonly geolocation?: Geolocation | null | undefined;
  readonly storeList?: readonly IStore[] | null | undefined;
  readonly postalCode?: string | null | undefined;
  readonly selectedStore?: IStore | null | undefined;
  readonly contextHeader?: RequestContext | null | undefined;
};

const SEARCH_RADIUS_MILES = 50;

abstract class StoreListFetch extends AbstractActivity<Outcome, Outcome> {
  /** Whether the service adds the stores to which the customer has subscribed. */
  readonly isSubscribed: boolean;
  readonly geolocation: Geolocation | undefined;
  readonly storeList: readonly IStore[];
  readonly postalCode: string | undefined;
  readonly selectedStore: IStore | undefined;
  readonly contextHeader: RequestContext | undefined;

  constructor(tools: SdkTools, className: string, given: SearchFields) {
    const operation = LOCATION_OPERATIONS.FETCH_STORE_LIST;
    super(tools, { className, operation, activityType: ActivityType.LOCATION_DATA, service: 'v1' }, given);
    this.isSubscribed = given.isSubscribed;
    this.geolocation = given.geolocation ?? undefined;
    this.storeList = given.storeList ?? [];
    this.postalCode = given.postalCode ?? undefined;
    this.selectedStore = given.selectedStore ?? undefined;
    this.contextHeader = given.contextHeader ?? undefined;
    this.metricRecorder.addRawData(given.additionalBIParam);
  }

  override async optimisticMetric() {}

  /**
   * Starts the loading state here, not in `optimisticCommit`, and ends it on failure: offline no search is running, and
   * a failed one is not retried.
   */
  async remoteEffect(dispatch: Dispatch): Promise<Outcome> {
    dispatch(fetchStoresListStart());
    try {
      return this.toOutcome(await this.getSortedStoreList());
    } catch (error) {
      dispatch(fetchStoresListFailure(error instanceof Error ? error : new Error(String(error))));
      throw error;
    }
  }

  async commit(result: Outcome, dispatch: Dispatch): Promise<Outcome> {
    if (result instanceof Error) {
      dispatch(fetchStoresListFailure(result, false));
      return result;
    }
    const { places, customerLocation } = result;
    const { storeCount, subscribedStoresCount } = fetchStoreCount(places);
    this.metricRecorder.addGeofenceStores(storeCount, subscribedStoresCount);
    if (customerLocation?.postalCode) dispatch(setCustomerLocation(customerLocation));
    dispatch(fetchStoresListSuccess(places));
    return result;
  }

  override staysQueued() {
    return false;
  }

  protected toOutcome([places, customerLocation]: SortedStores): Outcome {
    return { places, customerLocation };
  }

  /**
   * The stores to show, the customer's home location if the service knows it, and the number of stores that the service
   * found.
   */
  protected async getSortedStoreList(): Promise<SortedStores> {
    const [found, customerLocation] = await this.search();
    const position = this.geolocation ?? customerLocation?.geolocation ?? undefined;
    const { postalCode, selectedStore, storeList: visited } = this;
    return [toStoreList({ found, postalCode, position, selectedStore, visited }), customerLocation, found.length];
  }

  private async search(): Promise<SearchResponse> {
    const { geolocation, postalCode, isSubscribed, contextHeader } = this;
    const service = await this.tools.services.v1();
    const counter = this.tools.kova.start(API.GET_ALL_PLACES);
    if (postalCode)
      return [await service.getStoresByPostalCode(postalCode, isSubscribed, counter, contextHeader), undefined];
    const { MILES } = UnitOfMeasurement;
    const [near, [atHome, customerLocation]] = await Promise.all([
      service.getStoresByGeolocation(geolocation, SEARCH_RADIUS_MILES, MILES, isSubscribed, counter, contextHeader),
      service.getStoresFromOrbelPostalCode(counter, contextHeader),
    ]);
    return [reduceStoreList([near, atHome]), customerLocation];
  }
}
type SearchResponse = readonly [places: readonly IStore[], customerLocation: CustomerLocation | undefined];
type SortedStores = readonly [...SearchResponse, numberOfRemoteStores: number];

const searchFields = [
  ['isSubscribed', isBoolean],
  eventName,
  ['geolocation', optional(isGeolocation)],
  ['storeList', optional(isArrayOf(isStore))],
  ['postalCode', optional(isString)],
  ['selectedStore', optional(isStore)],
  contextHeader,
  additionalBIParam,
  activityLifeCycle,
] as const;

export class GetListOfStoresActivity extends StoreListFetch {
  static getFields = () => searchFields;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof searchFields>) {
    super(tools, 'GetListOfStoresActivity', toNamedFields(values, searchFields));
  }
}

const postalCodeFields = [
  ['isSubscribed', isBoolean],
  eventName,
  ['storeList', optional(isArrayOf(isStore))],
  ['postalCode', optional(isString)],
  ['selectedStore', optional(isStore)],
  contextHeader,
  ['message', optional(isString)],
  additionalBIParam,
  activityLifeCycle,
] as const;

/** Saves the postal code, or clears it, and fetches the stores for it. */
export class ResetPostalCodeActivity extends StoreListFetch {
  static getFields = () => postalCodeFields;
  /** Message for the customer if no store is found. */
  readonly message: string | undefined;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof postalCodeFields>) {
    const given = toNamedFields(values, postalCodeFields);
    super(tools, 'ResetPostalCodeActivity', given);
    this.message = given.message ?? undefined;
  }

  protected override toOutcome([places, customerLocation, numberOfRemoteStores]: SortedStores): Outcome {
    return numberOfRemoteStores > 0 ? { places, customerLocation } : new Error(this.message);
  }

  override async commit(result: Outcome, dispatch: Dispatch) {
    dispatch(this.postalCode === undefined ? unsetPostalCode() : setPostalCode(this.postalCode));
    return super.commit(result, dispatch);
  }
}
