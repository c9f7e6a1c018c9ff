import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { isStringEqualCaseInsensitive } from '~/sdk/model/itemMatching';
import type { ListItem } from '~/sdk/model/lists';
import { isListItem } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { addItem, deleteItem, deleteItemComplete } from '~/sdk/state/listActions';
import type { RootState } from '~/sdk/state/rootState';
import type { ChangeOutcome, Dispatch, FetchedLists, ItemWriteActivity } from '../../activity';
import { activityLifeCycle, additionalBIParam, customBIMetrics, eventName } from '../../commonFields';
import { toNamedFields, type ValuesOf } from '../../fields';
import { findItem, moveItem, OneItemWrite } from './itemWriteBase';
import { ITEM_OPERATIONS, ITEM_OPERATIONS_V2 } from './operations';
import { UpdateListItemV2Activity } from './updateListItemV2';

const fields = [
  ['itemToBeDeleted', isListItem],
  eventName,
  additionalBIParam,
  customBIMetrics,
  activityLifeCycle,
] as const;
type Values = ValuesOf<typeof fields>;

export abstract class ItemDeletion extends OneItemWrite<unknown> {
  static getFields = () => fields;
  itemToBeDeleted: ListItem;

  constructor(tools: SdkTools, className: string, operation: string, service: 'v1' | 'v2', values: Values) {
    const given = toNamedFields(values, fields);
    super(tools, { className, operation, service }, given);
    this.itemToBeDeleted = given.itemToBeDeleted;
  }

  override async optimisticCommit(dispatch: Dispatch) {
    dispatch(deleteItem(this.itemToBeDeleted));
    return this.itemToBeDeleted;
  }

  async commit(_result: unknown, dispatch: Dispatch) {
    dispatch(deleteItemComplete(this.itemToBeDeleted, true));
    return this.itemToBeDeleted;
  }

  override checkOutcome(fetched: FetchedLists): ChangeOutcome {
    return findItem(fetched, this.getMergedListId(), this.itemToBeDeleted.id)
      ? { is: 'pending' }
      : { is: 'done', result: this.itemToBeDeleted };
  }

  getItem() {
    return this.itemToBeDeleted;
  }

  rebaseOnto(item: ListItem): undefined {
    this.itemToBeDeleted = item;
  }

  updateListId(listId: string) {
    this.itemToBeDeleted = moveItem(this.itemToBeDeleted, listId);
    this.metricRecorder.updateListId(listId);
  }

  protected override addEventData(recorder: SDKMetricEventRecorder, state: RootState) {
    recorder.addItemProperties(this.itemToBeDeleted, state);
    recorder.addRawData(this.additionalBIParam);
    recorder.handleCustomBIMetrics(this.customBIMetrics);
  }
}

export class DeleteListItemActivity extends ItemDeletion {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, 'DeleteListItemActivity', ITEM_OPERATIONS.DELETE, 'v1', values);
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    return service.deleteListItem(this.itemToBeDeleted, this.tools.kova.start(API.DELETE_LIST_ITEM));
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(addItem(this.itemToBeDeleted));
    return this.itemToBeDeleted;
  }
}

/** Event name for deleting an item after its quantity was added to another item of the same name. */
export const DELETE_DUPLICATE = 'delete_item_dup';

export class DeleteListItemV2Activity extends ItemDeletion {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, 'DeleteListItemV2Activity', ITEM_OPERATIONS_V2.REMOVE, 'v2', values);
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    const { listId, id, version } = this.itemToBeDeleted;
    await service.deleteListItem(listId, id, version, this.tools.kova.start(API.DELETE_LIST_ITEM));
    return this.itemToBeDeleted;
  }

  /** A duplicate is deleted only after the update that adds its quantity to the other item. */
  override dependsOn(earlier: ItemWriteActivity): boolean {
    return (
      this.eventName === DELETE_DUPLICATE &&
      earlier instanceof UpdateListItemV2Activity &&
      earlier.getItem().id !== this.itemToBeDeleted.id &&
      isStringEqualCaseInsensitive(earlier.getItem().value, this.itemToBeDeleted.value)
    );
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(deleteItemComplete(this.itemToBeDeleted, false));
    return this.itemToBeDeleted;
  }
}
