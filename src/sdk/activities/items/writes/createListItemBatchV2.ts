import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { editableAttributes } from '~/sdk/model/itemAttributes';
import { getFailureReasonsForListItems, transformItemV2BatchToListItems } from '~/sdk/model/itemMatching';
import type { CreateItemRequest, CreateItemsRequestBody, FailedItem } from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import type { ListMetadata } from '~/sdk/model/metadata';
import { fieldsOf, readEach, stringOr } from '~/sdk/model/reading';
import { readStoredItem } from '~/sdk/model/readLists';
import { createTempNewBatchListItems } from '~/sdk/model/temporaryRecords';
import {
  type Fields,
  isArrayOf,
  isBoolean,
  isListItem,
  isMetadataList,
  isRecord,
  isString,
  optional,
} from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { addBatchItems, addBatchItemsComplete } from '~/sdk/state/listActions';
import type { RootState } from '~/sdk/state/rootState';
import type { ChangeOutcome, Dispatch, FetchedLists, GetState } from '../../activity';
import { activityLifeCycle, additionalBIParam, customBIMetrics, eventName } from '../../commonFields';
import { toNamedFields, type ValuesOf } from '../../fields';
import { ItemWriteBase, moveItem } from './itemWriteBase';
import { ITEM_OPERATIONS_V2 } from './operations';

const isCreateRequest = (value: unknown): value is CreateItemRequest =>
  isRecord(value) && optional(isArrayOf(isRecord))(value.itemAttributesToCreate);
const isCreateBody = (value: unknown): value is CreateItemsRequestBody =>
  isRecord(value) && isArrayOf(isCreateRequest)(value.items);

const fields = [
  ['createItemsRequestBody', isCreateBody],
  ['listId', isString],
  eventName,
  ['itemsCategory', optional(isArrayOf(isString))],
  ['listOfListItemMetadata', optional(isArrayOf(optional(isMetadataList)))],
  additionalBIParam,
  ['isProfilePickerRetired', optional(isBoolean)],
  customBIMetrics,
  activityLifeCycle,
  ['optimisticItems', optional(isArrayOf(isListItem))],
] as const;

type ItemEvent = { event: SDKMetricEventRecorder; failureReason: string | undefined };
export type BatchResult = readonly [committed: readonly ListItem[], failures: readonly FailedItem[]];

/** Adds items with one request. The service may reject some of them. */
export class CreateListItemBatchV2Activity extends ItemWriteBase<
  readonly ListItem[],
  BatchResult | readonly ListItem[]
> {
  static getFields = () => fields;
  createItemsRequestBody: CreateItemsRequestBody;
  listId: string;
  readonly itemsCategory: readonly string[];
  readonly listOfListItemMetadata: readonly (readonly ListMetadata[] | null | undefined)[];
  readonly isProfilePickerRetired: boolean;
  /** The rows to show until the service has created the items. */
  optimisticItems: readonly ListItem[];
  private committedItems: readonly ListItem[] = [];
  private failedItems: readonly ListItem[] = [];
  private failures: readonly FailedItem[] = [];
  private itemEvents: readonly ItemEvent[] | undefined;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    const operation = ITEM_OPERATIONS_V2.ADD_BATCH;
    super(tools, { className: 'CreateListItemBatchV2Activity', operation, service: 'v2' }, given);
    this.createItemsRequestBody = given.createItemsRequestBody;
    this.listId = given.listId;
    this.itemsCategory = given.itemsCategory ?? [];
    this.listOfListItemMetadata = given.listOfListItemMetadata ?? [];
    this.isProfilePickerRetired = given.isProfilePickerRetired ?? false;
    this.optimisticItems =
      given.optimisticItems ??
      createTempNewBatchListItems(
        tools,
        this.createItemsRequestBody,
        this.itemsCategory,
        this.listId,
        this.listOfListItemMetadata,
      );
    this.metricRecorder.addRawData(this.additionalBIParam);
  }

  override async optimisticCommit(dispatch: Dispatch) {
    dispatch(addBatchItems(this.optimisticItems));
    return this.optimisticItems;
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    const counter = this.tools.kova.start(API.ADD_LIST_ITEM);
    const response = await service.createListItemBatch(this.createItemsRequestBody, this.listId, counter);
    const [committed, failed] = transformItemV2BatchToListItems(response.itemInfoList, this.optimisticItems);
    this.failedItems = failed;
    this.failures = getFailureReasonsForListItems(response.failures, failed);
    return committed;
  }

  async commit(committed: readonly ListItem[], dispatch: Dispatch): Promise<BatchResult> {
    this.committedItems = committed;
    if (committed.length > 0) dispatch(addBatchItemsComplete(committed, true));
    if (this.failedItems.length > 0) {
      this.rollbackInternal(this.failedItems, new Error('part of items failed to be added'), dispatch);
    }
    return this.getOutcome();
  }

  getOutcome(): BatchResult {
    return [this.committedItems, this.failures];
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.rollbackInternal(this.optimisticItems, error, dispatch);
    this.failures = this.optimisticItems.map((listItem) => ({ listItem, failureReason: error.message }));
    return this.optimisticItems;
  }

  rollbackInternal(items: readonly ListItem[], error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(addBatchItemsComplete(items, false));
  }

  /**
   * Counts the request once and records an event for each item. A second call only publishes to sinks that have not
   * accepted them.
   */
  override async metric(_dispatch: Dispatch, getState: GetState) {
    this.itemEvents ??= await this.startItemEvents(getState());
    for (const { event, failureReason } of this.itemEvents) {
      if (failureReason === undefined) await event.recordSuccess(false);
      else await event.recordFailure(failureReason, false);
    }
  }

  private async startItemEvents(state: RootState): Promise<readonly ItemEvent[]> {
    const { metricRecorder: shared, committedItems, failures } = this;
    await shared.recordDone(!this.error, shared.isSuccess === undefined, false);
    if (this.isProfilePickerRetired) shared.addGUIAttributionBI(state);
    shared.handleCustomBIMetrics(this.customBIMetrics);
    const outcomes = [...committedItems.map((listItem) => ({ listItem, failureReason: undefined })), ...failures];
    return outcomes.map(({ listItem, failureReason }) => ({
      // Give each item a recorder of its own: sinks accept a recorder's event only once.
      event: this.tools.metrics.copy(shared).addItemProperties(listItem, state),
      failureReason,
    }));
  }

  override serializeOutcome(): Fields {
    const { committedItems, failures } = this;
    return { ...super.serializeOutcome(), committedItems, failures };
  }

  override restoreOutcome(outcome: Fields): void {
    super.restoreOutcome(outcome);
    this.committedItems = readEach(outcome.committedItems, readStoredItem);
    this.failures = readEach(outcome.failures, readFailedItem);
  }

  /** Handles only creations of one item: a batch whose outcome is unknown is split first. */
  override checkOutcome({ lists, isKnown }: FetchedLists): ChangeOutcome {
    const [requested] = this.optimisticItems;
    const items = lists.get(this.getMergedListId())?.listItems ?? [];
    const made = requested && items.find((item) => !isKnown(item.id) && matchesRequest(item, requested));
    return made ? { is: 'done', result: [{ ...made, localId: requested.localId }] } : { is: 'pending' };
  }

  getListId() {
    return this.listId;
  }

  getMergedListId() {
    return this.optimisticItems[0]?.mergedListId ?? this.listId;
  }

  getItemIds() {
    return this.optimisticItems.map(({ id }) => id);
  }

  override getNewItems() {
    return this.optimisticItems;
  }

  rebaseOnto(item: ListItem) {
    return item;
  }

  updateListId(listId: string) {
    this.listId = listId;
    this.optimisticItems = this.optimisticItems.map((item) => moveItem(item, listId));
    this.metricRecorder.updateListId(listId);
  }

  getItems() {
    return this.optimisticItems;
  }

  setItems(items: readonly ListItem[]) {
    this.optimisticItems = items;
  }

  getRequestBody() {
    return this.createItemsRequestBody;
  }

  setRequestBody(body: CreateItemsRequestBody) {
    this.createItemsRequestBody = body;
  }

  /** Returns an activity that creates one of the items. */
  getItemCreateActivity(index: number): CreateListItemBatchV2Activity {
    return new CreateListItemBatchV2Activity(
      this.tools,
      { items: this.createItemsRequestBody.items.slice(index, index + 1) },
      this.listId,
      this.eventName,
      this.itemsCategory.slice(index, index + 1),
      this.listOfListItemMetadata.slice(index, index + 1),
      this.additionalBIParam,
      this.isProfilePickerRetired,
      this.customBIMetrics,
      this.activityLifeCycle,
      this.optimisticItems.slice(index, index + 1),
    );
  }
}

function readFailedItem(value: unknown): FailedItem | undefined {
  const { listItem, failureReason } = fieldsOf(value);
  const item = readStoredItem(listItem);
  return item && { listItem: item, failureReason: stringOr(failureReason, '') };
}

/** Ignores attributes that only the service sets: the item would seem to be missing, and would be created again. */
const matchesRequest = (item: ListItem, requested: ListItem) =>
  item.itemType === requested.itemType &&
  item.value === requested.value &&
  item.csinInfo?.csin === requested.csinInfo?.csin &&
  item.dealInfo?.corvaneDealId === requested.dealInfo?.corvaneDealId &&
  editableAttributes.every((name) => (item[name] || undefined) === (requested[name] || undefined));
