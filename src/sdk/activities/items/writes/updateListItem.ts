import type { SdkTools } from '~/sdk/config/tools';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import type { EventMetrics, EventProperties } from '~/sdk/model/callerContext';
import type { ListItem } from '~/sdk/model/lists';
import { isPersonInfoItemMetadata } from '~/sdk/model/metadata';
import { isBoolean, isListItem, isString, optional } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { updateListItem, updateListItemComplete } from '~/sdk/state/listActions';
import { keepProducts } from '~/sdk/state/listMerges';
import type { RootState } from '~/sdk/state/rootState';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import type { ActivitySpec, ChangeOutcome, Dispatch, FetchedLists } from '../../activity';
import { activityLifeCycle, additionalBIParam, customBIMetrics, eventName } from '../../commonFields';
import { toNamedFields, type ValuesOf } from '../../fields';
import { findItem, ITEM_NOT_FOUND, type ItemWriteFields, moveItem, OneItemWrite } from './itemWriteBase';
import { ITEM_OPERATIONS } from './operations';

export type UpdateFields = ItemWriteFields & {
  readonly oldListItem: ListItem;
  readonly itemOperation: string;
  readonly isProfilePickerRetired?: boolean | null | undefined;
};

/** Changes one item. The subclasses differ in how they store the customer's change. */
export abstract class UpdateListItemBaseActivity extends OneItemWrite<ListItem> {
  readonly itemOperation: string;
  readonly isProfilePickerRetired: boolean;
  oldListItem: ListItem;

  constructor(tools: SdkTools, spec: Omit<ActivitySpec, 'activityType' | 'operation'>, given: UpdateFields) {
    super(tools, { ...spec, operation: given.itemOperation }, given);
    this.itemOperation = given.itemOperation;
    this.isProfilePickerRetired = given.isProfilePickerRetired ?? false;
    this.oldListItem = given.oldListItem;
  }

  /** The item with the customer's change. */
  abstract newListItem: ListItem;
  /** Applies the customer's change, and nothing else, to any version of the item. */
  protected abstract applyTo(item: ListItem): ListItem;

  override async optimisticCommit(dispatch: Dispatch) {
    dispatch(updateListItem(this.newListItem));
    return this.newListItem;
  }

  async commit(result: ListItem, dispatch: Dispatch) {
    dispatch(updateListItemComplete(result, true));
    return result;
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(updateListItemComplete(this.oldListItem, false));
    return this.oldListItem;
  }

  override checkOutcome(fetched: FetchedLists): ChangeOutcome {
    const item = findItem(fetched, this.getMergedListId(), this.oldListItem.id);
    if (!item) return { is: 'impossible', reason: ITEM_NOT_FOUND };
    const { updatedDateTime } = item;
    return isDeepEqual({ ...this.applyTo(item), updatedDateTime }, item)
      ? { is: 'done', result: item }
      : { is: 'pending' };
  }

  rebaseOnto(item: ListItem): ListItem {
    if (item === this.oldListItem) return this.newListItem;
    const changed = this.applyTo(item);
    this.oldListItem = item;
    this.newListItem = changed;
    return changed;
  }

  getItem() {
    return this.newListItem;
  }

  getOldItem() {
    return this.oldListItem;
  }

  setOldItem(item: ListItem) {
    this.oldListItem = item;
  }

  updateListId(listId: string) {
    this.oldListItem = moveItem(this.oldListItem, listId);
    this.newListItem = moveItem(this.newListItem, listId);
    this.metricRecorder.updateListId(listId);
  }

  updateItemId(id: string) {
    this.oldListItem = { ...this.oldListItem, id };
    this.newListItem = { ...this.newListItem, id };
  }

  protected override addEventData(recorder: SDKMetricEventRecorder, state: RootState) {
    recorder.addRawData(this.additionalBIParam);
    if (this.isProfilePickerRetired) recorder.addGUIAttributionBI(state);
    recorder.handleCustomBIMetrics(this.customBIMetrics);
    recorder.addItemProperties(this.error ? this.oldListItem : this.newListItem, state);
  }
}

/** The last fields in the field lists of all item updates. */
export const commonUpdateFields = [
  eventName,
  ['itemOperation', isString],
  additionalBIParam,
  ['isProfilePickerRetired', optional(isBoolean)],
  customBIMetrics,
  ['className', optional(isString)],
  activityLifeCycle,
] as const;

const fields = [['oldListItem', isListItem], ['newListItem', isListItem], ...commonUpdateFields] as const;

/**
 * Updates an item through the v1 API, which stores whole items. The customer's change is the difference between old and
 * new.
 */
export class UpdateListItemActivity extends UpdateListItemBaseActivity {
  static getFields = () => fields;
  static getClassName = () => 'UpdateListItemActivity';
  newListItem: ListItem;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    super(tools, { className: UpdateListItemActivity.getClassName(), service: 'v1' }, given);
    this.newListItem = given.newListItem;
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    const stored = await service.updateListItem(this.newListItem, this.tools.kova.start(API.UPDATE_LIST_ITEM));
    const { mergedListId, localId } = this.oldListItem;
    return { ...keepProducts(stored, this.oldListItem), mergedListId, localId };
  }

  protected applyTo(item: ListItem): ListItem {
    return { ...item, ...changesBetween(this.oldListItem, this.newListItem) };
  }
}

/** Fields that identify the item and its version. They are never part of the customer's change. */
const IDENTITY: ReadonlySet<string> = new Set(['id', 'listId', 'mergedListId', 'localId', 'version', 'updateSource']);

function changesBetween(before: ListItem, after: ListItem): Partial<ListItem> {
  const names = new Set([...Object.keys(before), ...Object.keys(after)]);
  const changes: Record<string, unknown> = {};
  for (const name of names) {
    const value: unknown = Reflect.get(after, name);
    if (!IDENTITY.has(name) && !isDeepEqual(Reflect.get(before, name), value)) changes[name] = value;
  }
  return changes;
}

type VariantValues = [
  oldListItem: ListItem,
  newListItem: ListItem,
  eventName: string,
  additionalBIParam?: EventProperties | null,
  isProfilePickerRetired?: boolean,
  customBIMetrics?: EventMetrics | null,
];

/** Stored as an `UpdateListItemActivity` with this operation. */
export class EditListItemActivity extends UpdateListItemActivity {
  constructor(tools: SdkTools, ...[oldItem, newItem, eventName, ...rest]: VariantValues) {
    super(tools, oldItem, newItem, eventName, ITEM_OPERATIONS.EDIT, ...rest);
  }
}

export class CheckOffListItemActivity extends UpdateListItemActivity {
  constructor(tools: SdkTools, ...[oldItem, newItem, eventName, ...rest]: VariantValues) {
    super(tools, oldItem, newItem, eventName, ITEM_OPERATIONS.CHECKOFF, ...rest);
  }
}

/** For an item that was attributed to the wrong person: removes the attribution. */
export class SpeakerFeedbackActivity extends UpdateListItemActivity {
  constructor(tools: SdkTools, item: ListItem, eventName: string, additionalBIParam?: EventProperties | null) {
    const changed = {
      ...item,
      listItemMetadata: removeItemPersonInfoMetadata(item),
      updatedDateTime: tools.clock.now(),
    };
    super(tools, item, changed, eventName, ITEM_OPERATIONS.SPEAKER_ATTRIBUTION_FEEDBACK, additionalBIParam, false);
  }
}

export const removeItemPersonInfoMetadata = ({ listItemMetadata }: ListItem) =>
  listItemMetadata?.filter((entry) => !isPersonInfoItemMetadata(entry));
