/**
 * Turns notifications near a store on and off. The store's own flag changes only after the service has confirmed it.
 */

import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { ActivityType } from '~/sdk/model/activityType';
import type { RequestContext } from '~/sdk/model/callerContext';
import type { IStore } from '~/sdk/model/stores';
import { isArrayOf, isBoolean, optional } from '~/sdk/model/typeGuards';
import { AbstractActivity, type Dispatch } from '../activity';
import { activityLifeCycle, additionalBIParam, contextHeader, eventName } from '../commonFields';
import { toNamedFields, type ValuesOf } from '../fields';
import { isStore, LOCATION_OPERATIONS } from './placeFields';
import * as steps from './storeActions';
import { updateStoreSubscription } from './storeList';

export const SUCCESS_RESPONSE = { status: 'Success' } as const;
export const FAILURE_RESPONSE = { status: 'Failure' } as const;

const fields = [
  ['storeInfo', isStore],
  ['storeList', optional(isArrayOf(isStore))],
  ['isGeofenceFeatureEnabled', isBoolean],
  eventName,
  contextHeader,
  additionalBIParam,
  activityLifeCycle,
] as const;
type Values = ValuesOf<typeof fields>;

const subscribing = {
  ...steps.subscribing,
  className: 'SubscribeStoreLocationActivity',
  operation: LOCATION_OPERATIONS.SUBSCRIBE,
  call: 'subscribePlaceForGeofenceNotification',
} as const;
const unsubscribing = {
  ...steps.unsubscribing,
  className: 'UnsubscribeStoreLocationActivity',
  operation: LOCATION_OPERATIONS.UNSUBSCRIBE,
  call: 'unsubscribePlaceForGeofenceNotification',
} as const;

abstract class StoreSubscription extends AbstractActivity {
  static getFields = () => fields;
  readonly storeInfo: IStore;
  readonly storeList: readonly IStore[] | undefined;
  readonly isGeofenceFeatureEnabled: boolean;
  readonly contextHeader: RequestContext | undefined;
  private numberOfPlaces: number | undefined;
  private numberOfSubscribedPlaces: number | undefined;

  constructor(
    tools: SdkTools,
    private readonly kind: typeof subscribing | typeof unsubscribing,
    values: Values,
  ) {
    const given = toNamedFields(values, fields);
    const { className, operation } = kind;
    super(tools, { className, operation, activityType: ActivityType.LOCATION_DATA, service: 'v1' }, given);
    this.storeInfo = given.storeInfo;
    this.storeList = given.storeList ?? undefined;
    this.isGeofenceFeatureEnabled = given.isGeofenceFeatureEnabled;
    this.contextHeader = given.contextHeader ?? undefined;
    this.metricRecorder.addRawData(given.additionalBIParam);
  }

  override async optimisticCommit(dispatch: Dispatch): Promise<unknown> {
    dispatch(this.kind.start(this.storeInfo));
    return SUCCESS_RESPONSE;
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    const { call } = this.kind;
    return service[call](this.storeInfo.id, this.tools.kova.start(call), this.contextHeader);
  }

  async commit(result: unknown, dispatch: Dispatch) {
    const { storeInfo, kind } = this;
    // Use the current list: another subscription may have changed it since `storeList` was passed.
    const currentStores = this.storeList && (this.tools.getState()?.store?.storeList ?? this.storeList);
    const { storeList, storeCount, subscribedStoreCount } = updateStoreSubscription(
      storeInfo,
      kind.isSubscribed,
      currentStores,
    );
    this.numberOfPlaces = storeCount;
    this.numberOfSubscribedPlaces = subscribedStoreCount;
    dispatch(kind.success(storeInfo, storeList, storeCount, subscribedStoreCount));
    return result;
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(this.kind.failure(error, this.storeInfo));
    return FAILURE_RESPONSE;
  }

  getNumberOfSubscribedPlaces() {
    return this.numberOfSubscribedPlaces;
  }

  getNumberOfPlaces() {
    return this.numberOfPlaces;
  }

  protected override addEventData(recorder: SDKMetricEventRecorder) {
    const { id, sourceData } = this.storeInfo;
    recorder.addGeofenceFeature(
      id,
      this.isGeofenceFeatureEnabled,
      sourceData.id,
      sourceData.idType,
      this.numberOfPlaces,
      this.numberOfSubscribedPlaces,
    );
  }
}

export class SubscribeStoreLocationActivity extends StoreSubscription {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, subscribing, values);
  }
}

export class UnsubscribeStoreLocationActivity extends StoreSubscription {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, unsubscribing, values);
  }
}
