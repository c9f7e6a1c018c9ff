import type { SdkTools } from '~/sdk/config/tools';
import type { IFullList, ListContainer, ListInfo } from '~/sdk/model/lists';
import { transformListInfoV2ResponseToV1 } from '~/sdk/model/listTransform';
import { isListContainer } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { updateList, updateListComplete } from '~/sdk/state/listActions';
import type { ChangeOutcome, Dispatch, FetchedLists } from '../activity';
import { type FieldsOf, toNamedFields, type ValuesOf } from '../fields';
import { eventFields, LIST_OPERATIONS, ListWriteBase, withListInfo } from './listWriteBase';

const oldFirstFields = [
  ['oldListContainer', isListContainer],
  ['newListContainer', isListContainer],
  ...eventFields,
] as const;
const newFirstFields = [
  ['newListContainer', isListContainer],
  ['oldListContainer', isListContainer],
  ...eventFields,
] as const;

/** Changes the header of a list: in practice its name or status. */
abstract class ListUpdate extends ListWriteBase<ListContainer, ListContainer> {
  oldListContainer: ListContainer;
  newListContainer: ListContainer;

  constructor(tools: SdkTools, className: string, service: 'v1' | 'v2', given: FieldsOf<typeof newFirstFields>) {
    super(tools, { className, operation: LIST_OPERATIONS.UPDATE, service }, given);
    this.oldListContainer = given.oldListContainer;
    this.newListContainer = given.newListContainer;
  }

  override async optimisticCommit(dispatch: Dispatch) {
    dispatch(updateList(this.newListContainer.listInfo));
    return this.newListContainer;
  }

  async commit(result: ListContainer, dispatch: Dispatch) {
    dispatch(updateListComplete(result.listInfo, true));
    return result;
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(updateListComplete(this.oldListContainer.listInfo, false));
    return this.oldListContainer;
  }

  getListId() {
    return this.newListContainer.listInfo.listId;
  }

  rebaseOntoList({ listInfo }: IFullList): ListInfo {
    const changed = { ...listInfo, ...this.changes() };
    this.oldListContainer = withListInfo(this.oldListContainer, listInfo);
    this.newListContainer = withListInfo(this.newListContainer, changed);
    return changed;
  }

  override checkOutcome({ lists }: FetchedLists): ChangeOutcome {
    const fetched = lists.get(this.getListId());
    const isDone =
      fetched && Object.entries(this.changes()).every(([name, value]) => Reflect.get(fetched.listInfo, name) === value);
    return isDone ? { is: 'done', result: withListInfo(this.newListContainer, fetched.listInfo) } : { is: 'pending' };
  }

  /** The customer's changes, and nothing else. */
  private changes(): Partial<ListInfo> {
    const before = this.oldListContainer.listInfo;
    const after = this.newListContainer.listInfo;
    return Object.fromEntries(
      EDITABLE.filter((name) => after[name] !== before[name]).map((name) => [name, after[name]]),
    );
  }
}

/** Fields that a customer's change can affect. The others identify the list and its version. */
const EDITABLE = ['listName', 'listStatus', 'listType', 'defaultList', 'archivedList'] as const;

export class UpdateListActivity extends ListUpdate {
  static getFields = () => oldFirstFields;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof oldFirstFields>) {
    super(tools, 'UpdateListActivity', 'v1', toNamedFields(values, oldFirstFields));
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    return service.updateList(this.newListContainer.listInfo, this.tools.kova.start(API.UPDATE_LIST));
  }
}

export class UpdateListV2Activity extends ListUpdate {
  static getFields = () => newFirstFields;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof newFirstFields>) {
    super(tools, 'UpdateListV2Activity', 'v2', toNamedFields(values, newFirstFields));
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    const stored = await service.updateList(this.newListContainer.listInfo, this.tools.kova.start(API.UPDATE_LIST));
    return transformListInfoV2ResponseToV1(stored, this.newListContainer);
  }
}
