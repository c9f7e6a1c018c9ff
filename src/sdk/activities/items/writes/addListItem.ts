import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import type { ListItem } from '~/sdk/model/lists';
import { isPersonInfoV2ItemMetadata, type ListMetadata } from '~/sdk/model/metadata';
import { readStoredItem } from '~/sdk/model/readLists';
import { createTempNewListItem } from '~/sdk/model/temporaryRecords';
import { type Fields, isBoolean, isListItem, isMetadataList, isString, optional } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { addItem, addItemComplete, deleteItem } from '~/sdk/state/listActions';
import type { RootState } from '~/sdk/state/rootState';
import type { ChangeOutcome, Dispatch, FetchedLists } from '../../activity';
import { activityLifeCycle, additionalBIParam, customBIMetrics, eventName } from '../../commonFields';
import { toNamedFields, type ValuesOf } from '../../fields';
import { moveItem, OneItemWrite } from './itemWriteBase';
import { ITEM_OPERATIONS } from './operations';

const fields = [
  ['value', isString],
  ['listId', isString],
  eventName,
  ['category', optional(isString)],
  ['listItemMetadata', optional(isMetadataList)],
  additionalBIParam,
  ['isProfilePickerRetired', optional(isBoolean)],
  customBIMetrics,
  activityLifeCycle,
  ['optimisticItem', optional(isListItem)],
] as const;

/** Adds one item through the v1 API. */
export class AddListItemActivity extends OneItemWrite<ListItem> {
  static getFields = () => fields;
  value: string;
  listId: string;
  readonly listItemMetadata: readonly ListMetadata[];
  readonly isProfilePickerRetired: boolean;
  /** The row to show until the service has created the item. */
  optimisticItem: ListItem;
  private storedItem: ListItem | undefined;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    super(tools, { className: 'AddListItemActivity', operation: ITEM_OPERATIONS.ADD, service: 'v1' }, given);
    this.value = given.value;
    this.listId = given.listId;
    this.listItemMetadata = given.listItemMetadata ?? [];
    this.isProfilePickerRetired = given.isProfilePickerRetired ?? false;
    this.optimisticItem = given.optimisticItem ?? {
      ...createTempNewListItem(tools, given.value, given.listId),
      newItemCategoryValue: given.category ?? '',
    };
  }

  override async optimisticCommit(dispatch: Dispatch) {
    this.optimisticItem = this.addPersonNameMetadataToItem(this.optimisticItem);
    dispatch(addItem(this.optimisticItem));
    return this.optimisticItem;
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    const counter = this.tools.kova.start(API.ADD_LIST_ITEM);
    return this.stored(await service.addListItem(this.value, this.listId, counter, this.listItemMetadata));
  }

  async commit(result: ListItem, dispatch: Dispatch) {
    this.storedItem = this.addPersonNameMetadataToItem(result);
    dispatch(addItemComplete(this.storedItem, true, this.optimisticItem));
    return this.storedItem;
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(deleteItem(this.optimisticItem));
    return this.optimisticItem;
  }

  override serializeOutcome(): Fields {
    return { ...super.serializeOutcome(), storedItem: this.storedItem };
  }

  override restoreOutcome(outcome: Fields): void {
    super.restoreOutcome(outcome);
    this.storedItem = readStoredItem(outcome.storedItem);
  }

  /**
   * Compares the name alone: the v1 API creates items with nothing else, and other fields only come with later changes.
   */
  override checkOutcome({ lists, isKnown }: FetchedLists): ChangeOutcome {
    const items = lists.get(this.getMergedListId())?.listItems ?? [];
    const made = items.find(({ id, value }) => value === this.value && !isKnown(id));
    return made ? { is: 'done', result: this.stored(made) } : { is: 'pending' };
  }

  override getNewItems() {
    return [this.optimisticItem];
  }

  rebaseOnto(item: ListItem) {
    return item;
  }

  getValue() {
    return this.value;
  }

  setValue(value: string) {
    this.value = value;
  }

  getItem() {
    return this.optimisticItem;
  }

  setItem(item: ListItem) {
    this.optimisticItem = item;
  }

  updateListId(listId: string) {
    this.listId = listId;
    this.optimisticItem = moveItem(this.optimisticItem, listId);
    this.metricRecorder.updateListId(listId);
  }

  protected override addEventData(recorder: SDKMetricEventRecorder, state: RootState) {
    recorder.addItemProperties(this.optimisticItem, state);
    if (this.storedItem) recorder.updateItemWithBackendResponse(this.storedItem);
    recorder.addRawData(this.additionalBIParam);
    if (this.isProfilePickerRetired) recorder.addGUIAttributionBI(state);
    recorder.handleCustomBIMetrics(this.customBIMetrics);
  }

  private stored(item: ListItem): ListItem {
    return { ...item, mergedListId: this.getMergedListId(), localId: this.optimisticItem.localId };
  }

  /** The service's response lacks the name of the household member who added the item. */
  private addPersonNameMetadataToItem(item: ListItem): ListItem {
    const names = this.isProfilePickerRetired ? this.listItemMetadata.filter(isPersonInfoV2ItemMetadata) : [];
    return names.length > 0 ? { ...item, listItemMetadata: [...(item.listItemMetadata ?? []), ...names] } : item;
  }
}
