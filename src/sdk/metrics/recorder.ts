import type { RandomBytes } from '~/platform/interfaces';
import { uuidV4 } from '~/platform/uuid';
import type { AllLists } from '../model/lists';
import type { IStore } from '../model/stores';
import { getAllListsMetricData } from './listMetricData';
import type { MetricData, RawData } from './metricData';

/**
 * Base class for the analytics events of the SDK and of the application. The methods can be chained. Some are only for
 * hosts.
 */
export class Recorder {
  numOfRetry = 0;
  metricData: MetricData = {};
  private id: string | undefined;

  constructor(
    private readonly randomBytes: RandomBytes,
    readonly eventName: string,
    readonly startTime: number,
  ) {}

  /** The sinks recognize duplicates by this id. Created on first use: many events never need it. */
  get metricId(): string {
    this.id ??= uuidV4(this.randomBytes);
    return this.id;
  }

  addRawData(record: RawData | null | undefined): this {
    if (record) this.set({ eventInfo: { ...this.metricData.eventInfo, ...record } });
    return this;
  }

  setDirectedId(directedId: string): void {
    this.set({ directedId });
  }

  addOfflineActionInformation(isOnline: boolean, sessionId?: string, batchId?: string, isSquashed?: boolean): this {
    return this.set({
      isOnline,
      ...(sessionId && { sessionId }),
      ...(batchId && { batchId }),
      ...(isSquashed && { isSquashed }),
    });
  }

  addListsProperties(allLists: AllLists): this {
    return this.set(getAllListsMetricData(allLists));
  }

  addGeofenceFeature(
    placeId: string,
    isGeofenceFeatureEnabled: boolean,
    providerPlaceId: string,
    providerPlaceType: string,
    numberOfPlaces?: number,
    numberOfSubscribedPlaces?: number,
  ): this {
    const place = { placeId, isGeofenceFeatureEnabled, providerPlaceId, providerPlaceType };
    return this.set({ ...place, numberOfPlaces, numberOfSubscribedPlaces, useCase: 'GEOFENCING' });
  }

  addGeofenceStores(numberOfPlaces: number, numberOfSubscribedPlaces: number): this {
    return this.set({ numberOfPlaces, numberOfSubscribedPlaces, useCase: 'GEOFENCING' });
  }

  addPlace({ id, sourceData }: Pick<IStore, 'id' | 'sourceData'>): this {
    return this.set({ placeId: id, providerPlaceId: sourceData.id, providerPlaceType: sourceData.idType });
  }

  addIngressUri(uri = ''): this {
    return this.set({ uri });
  }
  addNumberActions(numberOfActions: number): this {
    return this.set({ numberOfActions });
  }
  addClickEventType(clickEventType: string | undefined): this {
    return this.set({ clickEventType });
  }
  addShareListMethod(shareListMethod: string | undefined): this {
    return this.set({ shareListMethod });
  }
  addUpdatedDirectedId(updatedDirectedId: string | undefined): this {
    return this.set({ updatedDirectedId });
  }
  addResetReason(resetReason: string | undefined): this {
    return this.set({ resetReason });
  }
  addItemCategory(itemCategory: string | undefined): this {
    return this.set({ itemCategory });
  }
  addItemOriginalCategory(itemOriginalCategory: string | undefined): this {
    return this.set({ itemOriginalCategory });
  }
  addIndex(index: number | undefined): this {
    return this.set({ index });
  }
  addIsNewData(isNewData: boolean | undefined): this {
    return this.set({ isNewData });
  }

  protected set(facts: MetricData): this {
    Object.assign(this.metricData, facts);
    return this;
  }
}
