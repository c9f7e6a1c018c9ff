import type { StateView } from '~/sdk/config/stateView';
import type { ListItem } from '~/sdk/model/lists';
import { selectedStoreSelector } from '~/sdk/state/selectedStore';
import { getDealMetricData, getListMetricData } from './listMetricData';
import type { ContextEntry, RawData } from './metricData';
import { Recorder } from './recorder';

export type BIMetricsDelegationHandler = { getBIMetricData(): RawData };
export type CustomBIMetrics = RawData | BIMetricsDelegationHandler;

export const isBIMetricsDelegationHandler = (value: object): value is BIMetricsDelegationHandler =>
  'getBIMetricData' in value && typeof value.getBIMetricData === 'function';

export const createContext = (
  contextNamespace: string,
  contextName: string,
  contextValue: string,
  isClientContext: boolean,
): ContextEntry => ({ contextNamespace, contextName, contextValue, isClientContext });

/** Collects the data of an event. The methods can be chained. */
export class MetricDataRecorder extends Recorder {
  updateListId(listId: string): void {
    this.set({ listId });
  }

  addAllListProperties(state: StateView): this {
    return this.addCurrentListProperties(state).addListsProperties(state.list.allLists);
  }

  addCurrentListProperties(state: StateView): this {
    return this.addList(state.list.currentListId, state);
  }

  addListProperties(listId: string, state: StateView): this {
    return this.addList(listId, state);
  }

  addList(listId: string, state: StateView): this {
    return this.set(getListMetricData(listId, state));
  }

  addItemProperties(item: ListItem, state: StateView, isOutboundChange = true): this {
    this.addListProperties(item.mergedListId, state).set({ item, numLists: 1, isOutboundChange });
    for (const deal of getDealMetricData(item)) this.addRawData(deal);
    return this;
  }

  /** Replaces the id and times of a temporary item by the service's. */
  updateItemWithBackendResponse({ id, createdDateTime, updatedDateTime }: ListItem): this {
    const { item } = this.metricData;
    return item ? this.set({ item: { ...item, id, createdDateTime, updatedDateTime } }) : this;
  }

  addStoreData(state: StateView): this {
    const store = selectedStoreSelector(state);
    return store ? this.addPlace(store) : this;
  }

  /** Adds the selected profile of the household and the owner of the current list. */
  addGUIAttributionBI({ profiles, list }: StateView): this {
    return this.set({
      actorId: profiles?.profileWithMetadata?.selectedPersonID,
      actorIdType: 'PERSON_ECID',
      ownerCustomerId: list.allLists.get(list.currentListId)?.listInfo.customerId,
    });
  }

  populateCustomBIParams(record: RawData): this {
    return this.set(record);
  }

  handleCustomBIMetrics(custom: CustomBIMetrics | null | undefined): this {
    if (!custom) return this;
    return this.populateCustomBIParams(isBIMetricsDelegationHandler(custom) ? custom.getBIMetricData() : custom);
  }

  addEventType(eventType: string | undefined): this {
    return this.set({ eventType });
  }
  addPageName(pageName: string | undefined): this {
    return this.set({ pageName });
  }
  addTooltipId(tooltipId: string | undefined): this {
    return this.set({ tooltipId });
  }
  addIngressType(ingressType: string | undefined): this {
    return this.set({ ingressType });
  }
  addUserFeedbackType(userFeedbackType: string | undefined): this {
    return this.set({ userFeedbackType });
  }
  addActorRole(actorRole: string | undefined): this {
    return this.set({ actorRole });
  }
  addOwnerCustomerId(ownerCustomerId: string | undefined): this {
    return this.set({ ownerCustomerId });
  }
  addIsLocationEnabled(isLocationEnabled: boolean | undefined): this {
    return this.set({ isLocationEnabled });
  }
  addKeywordModelType(modelType: string | undefined): this {
    return this.set({ modelType });
  }
  addKeywordModelVersion(modelVersion: string | undefined): this {
    return this.set({ modelVersion });
  }
  addKeywordIndex(keywordIndex: number | undefined): this {
    return this.set({ keywordIndex });
  }
  addTrivexTreatment(trivexTreatment: string | undefined): this {
    return this.set({ trivexTreatment });
  }
  addContextList(contextList: readonly ContextEntry[] | undefined): this {
    return this.set({ contextList });
  }
}
