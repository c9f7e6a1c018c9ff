import { featureStore } from '~/core/features/current';
import type { Clock, Device, RandomBytes } from '~/platform/interfaces';
import { getDealMetricData, getListMetricData } from '~/sdk/metrics/listMetricData';
import { SUFFIX } from '~/sdk/metrics/metricsConstants';
import { Recorder } from '~/sdk/metrics/recorder';
import type { ListItem } from '~/sdk/model/lists';
import { allListsSelector, currentListIdSelector, currentListSelector } from '~/sdk/state/list';
import { getInitialMetricData } from '~/selectors/initialMetricData';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { bundleVersionSelector } from '~/state/appState';
import type { QueuedMetric } from '~/state/metric';
import type { IAppState } from '~/state/state';

export type RecorderDependencies = {
  readonly clock: Clock;
  readonly randomBytes: RandomBytes;
  readonly device: Pick<Device, 'screen'>;
  getState(): IAppState;
  /** Receives the finished event, to count it and to send or queue it. */
  publish(event: QueuedMetric): void;
};

export type EventStart = {
  readonly eventName: string;
  readonly eventId: number;
  readonly startTime: number;
  readonly eventVersion: number;
  readonly publishToQuarn: boolean;
};

/** An analytics event of the app. Add its properties, then publish it with one of the `record…` methods. */
export class MetricEventRecorder extends Recorder {
  private readonly bundleVersion: string;
  private publishToOstrel = true;
  private suffix = '';
  private error: string | undefined;
  private delay = 0;

  constructor(
    private readonly dependencies: RecorderDependencies,
    private readonly event: EventStart,
  ) {
    super(dependencies.randomBytes, event.eventName, event.startTime);
    const state = dependencies.getState();
    this.bundleVersion = bundleVersionSelector(state);
    this.set(getInitialMetricData(state, event.eventVersion));
    const store = selectedStoreSelector(state);
    if (store) this.addPlace(store);
  }

  setShouldPublishOstrel(isOn: boolean): void {
    this.publishToOstrel = isOn;
  }

  setDelay(milliseconds: number): void {
    this.delay = milliseconds;
  }

  /** All `record…` methods return the event's duration in milliseconds. */
  recordSuccess(): number {
    this.suffix = SUFFIX.SUCCESS;
    return this.recordDone(true);
  }

  recordFailure(error: string): number {
    this.suffix = SUFFIX.FAILURE;
    this.error = error;
    return this.recordDone(false);
  }

  recordEvent(): number {
    this.suffix = '';
    return this.recordDone(true);
  }

  /** Records a success that has an error: this is how the analytics recognize duplicates. */
  recordDuplicate(error: string): number {
    this.error = error;
    return this.recordSuccess();
  }

  recordDone(isSuccess: boolean): number {
    const { metricId, eventName, suffix, startTime, error, bundleVersion, numOfRetry } = this;
    this.delay ||= this.dependencies.clock.now() - startTime;
    this.dependencies.publish({
      metricId,
      eventId: this.event.eventId,
      eventName,
      suffix,
      startTime,
      delay: this.delay,
      isSuccess,
      error,
      bundleVersion,
      metricData: { ...this.metricData },
      isPublishDone: !this.event.publishToQuarn,
      isPublishOstrelDone: !this.publishToOstrel,
      numOfRetry,
    });
    return this.delay;
  }

  addAllListProperties(): this {
    const state = this.dependencies.getState();
    return this.addList(currentListIdSelector(state)).addListsProperties(allListsSelector(state));
  }

  addListProperties(listId: string): this {
    return this.addList(listId);
  }

  addList(listId: string): this {
    return this.set(getListMetricData(listId, this.dependencies.getState()));
  }

  addItemProperties(item: ListItem, index?: number, isOutboundChange = true): this {
    this.addListProperties(item.mergedListId).set({ index, item, numLists: 1, isOutboundChange });
    for (const deal of getDealMetricData(item)) this.addRawData(deal);
    return this;
  }

  /** Adds the member of the household who acted, and the owner of the list. */
  addProfilePickerFeature(): this {
    const state = this.dependencies.getState();
    if (!featureStore().isProfilePickerRetiredSelector(state)) return this;
    return this.set({
      actorId: state.profiles.profileWithMetadata?.selectedPersonID,
      actorIdType: 'PERSON_ECID',
      ownerCustomerId: currentListSelector(state)?.listInfo.customerId,
    });
  }

  addScreenSize(): this {
    return this.set({ screenSize: this.dependencies.device.screen() });
  }

  addCompletedItemEvent(completedItemsAction: string, numCompletedListItems: number): this {
    return this.set({ completedItemsAction, numCompletedListItems });
  }
  addGeofenceFeedback(geofenceFeedbackType: string, viewIngress: string): this {
    return this.set({ geofenceFeedbackType, view: 'geofenceFeedback', viewIngress });
  }
  addLocationPermission(isLocationEnabled: boolean): this {
    return this.set({ isLocationEnabled, useCase: 'GEOFENCING' });
  }
  addNotificationPermission(isNotificationPermissionEnabled: boolean): this {
    return this.set({ isNotificationPermissionEnabled, useCase: 'GEOFENCING' });
  }
  addViewHit(view: string, viewIngress: string, timeInView: number): this {
    return this.set({ view, viewIngress, timeInView });
  }
  addViewHitPageNumber(pageNumber: number, viewIngress: string, timeInView: number): this {
    return this.addViewHit(String(pageNumber), viewIngress, timeInView);
  }
  addBazroHeaderSize(bazroHeaderHeight: number): this {
    return this.set({ bazroHeaderHeight });
  }
}
