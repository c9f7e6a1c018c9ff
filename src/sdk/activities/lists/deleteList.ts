import type { SdkTools } from '~/sdk/config/tools';
import type { IFullList, ListContainer, ListInfo } from '~/sdk/model/lists';
import { isListContainer } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { deleteList, deleteListComplete } from '~/sdk/state/listActions';
import type { ChangeOutcome, Dispatch, FetchedLists } from '../activity';
import { toNamedFields, type ValuesOf } from '../fields';
import { eventFields, LIST_OPERATIONS, ListWriteBase, withListInfo } from './listWriteBase';

const fields = [['listContainerToBeDeleted', isListContainer], ...eventFields] as const;
type Values = ValuesOf<typeof fields>;

abstract class ListDeletion extends ListWriteBase<unknown, void> {
  static getFields = () => fields;
  listContainerToBeDeleted: ListContainer;

  constructor(tools: SdkTools, className: string, service: 'v1' | 'v2', values: Values) {
    const given = toNamedFields(values, fields);
    super(tools, { className, operation: LIST_OPERATIONS.DELETE, service }, given);
    this.listContainerToBeDeleted = given.listContainerToBeDeleted;
  }

  override async optimisticCommit(dispatch: Dispatch) {
    dispatch(deleteList(this.listInfo));
  }

  async commit(_result: unknown, dispatch: Dispatch) {
    dispatch(deleteListComplete(true, this.listInfo));
  }

  /** Restores the list without its items: the next read adds them. */
  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(deleteListComplete(false, this.listInfo));
  }

  getListId() {
    return this.listInfo.listId;
  }

  rebaseOntoList({ listInfo }: IFullList): undefined {
    this.listContainerToBeDeleted = withListInfo(this.listContainerToBeDeleted, listInfo);
  }

  override checkOutcome({ lists }: FetchedLists): ChangeOutcome {
    return lists.has(this.getListId()) ? { is: 'pending' } : { is: 'done', result: undefined };
  }

  protected get listInfo(): ListInfo {
    return this.listContainerToBeDeleted.listInfo;
  }
}

export class DeleteListActivity extends ListDeletion {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, 'DeleteListActivity', 'v1', values);
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    await service.deleteList(this.listInfo, this.tools.kova.start(API.DELETE_LIST));
  }
}

export class DeleteListV2Activity extends ListDeletion {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, 'DeleteListV2Activity', 'v2', values);
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    await service.deleteList(this.listInfo, this.tools.kova.start(API.DELETE_LIST));
  }
}
