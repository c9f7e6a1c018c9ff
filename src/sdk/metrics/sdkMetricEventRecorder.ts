import type { StateView } from '../config/stateView';
import type { ListItem } from '../model/lists';
import type { PublishSinkConfig } from './metricsConstants';

export type RawData = Readonly<Record<string, unknown>>;
export type CustomBIMetrics = RawData | { getBIMetricData(): RawData };
export type ContextEntry = {
  contextNamespace: string;
  contextName: string;
  contextValue: string;
  isClientContext: boolean;
};
type Setter<Value> = (value: Value) => SDKMetricEventRecorder;

export type SDKMetricEventRecorder = {
  readonly metricId: string;
  readonly eventId: number;
  readonly eventName: string;
  readonly publishSinkConfig: PublishSinkConfig;
  readonly startTime: number;
  readonly metricData: Record<string, unknown>;

  recordSuccess(publishKOVA?: boolean, publishBI?: boolean): Promise<void>;
  recordFailure(error: string, publishKOVA?: boolean, publishBI?: boolean): Promise<void>;
  recordEvent(): Promise<void>;
  recordOptimisticSuccess(): void;
  recordDone(isSuccess: boolean, publishKOVA?: boolean, publishBI?: boolean): Promise<void>;
  publishBI(): Promise<void>;
  publishKOVA(): void;

  setDirectedId(directedId: string): void;
  setDelay(milliseconds: number): void;
  updateListId(listId: string): void;
  useV2KovaMetricPrefix(): void;
  addOfflineActionInformation(
    isOnline: boolean,
    sessionId?: string,
    batchId?: string,
    isSquashed?: boolean,
  ): SDKMetricEventRecorder;
  addAllListProperties: Setter<StateView>;
  addListProperties(listId: string, state: StateView): SDKMetricEventRecorder;
  addCurrentListProperties: Setter<StateView>;
  addEventType: Setter<string | undefined>;
  addActorRole: Setter<string | undefined>;
  addOwnerCustomerId: Setter<string | undefined>;
  addShareListMethod: Setter<string | undefined>;
  addTooltipId: Setter<string | undefined>;
  addUserFeedbackType: Setter<string | undefined>;
  addContextList: Setter<readonly ContextEntry[] | undefined>;
  addPageName: Setter<string | undefined>;
  addIsNewData: Setter<boolean | undefined>;
  addIndex: Setter<number | undefined>;
  addItemCategory: Setter<string | undefined>;
  addItemOriginalCategory: Setter<string | undefined>;
  addUpdatedDirectedId: Setter<string | undefined>;
  addResetReason: Setter<string | undefined>;
  addClickEventType: Setter<string | undefined>;
  addIngressType: Setter<string | undefined>;
  addIsLocationEnabled: Setter<boolean | undefined>;
  addNumberActions: Setter<number>;
  addKeywordModelType: Setter<string | undefined>;
  addKeywordModelVersion: Setter<string | undefined>;
  addKeywordIndex: Setter<number | undefined>;
  addTrivexTreatment: Setter<string | undefined>;
  addFailureEventReason: Setter<string>;
  addStoreData: Setter<StateView>;
  updateItemWithBackendResponse: Setter<ListItem>;
  addItemProperties(item: ListItem, state: StateView, isOutboundChange?: boolean): SDKMetricEventRecorder;
  addIngressUri: Setter<string | undefined>;
  addRawData: Setter<RawData | null | undefined>;
  populateCustomBIParams: Setter<RawData>;
  handleCustomBIMetrics: Setter<CustomBIMetrics | null | undefined>;
  addGeofenceFeature(
    placeId: string,
    isFeatureEnabled: boolean,
    providerPlaceId: string,
    providerPlaceType: string,
    numberOfPlaces?: number,
    numberOfSubscribedPlaces?: number,
  ): SDKMetricEventRecorder;
  addGeofenceStores(numberOfPlaces: number, numberOfSubscribedPlaces: number): SDKMetricEventRecorder;
  addGUIAttributionBI: Setter<StateView>;
};

/** As much of a stored recorder as brings its event back. */
export type SavedRecorder = Pick<SDKMetricEventRecorder, 'eventName' | 'publishSinkConfig' | 'startTime'> & {
  metricData?: { eventVersion?: number };
};
