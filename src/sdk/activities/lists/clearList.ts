import type { SdkTools } from '~/sdk/config/tools';
import type { IFullList, ListInfo, ListItem } from '~/sdk/model/lists';
import { OFFLINE_ITEM_ID_PREFIX } from '~/sdk/model/temporaryRecords';
import { isFullList, isString } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { clearList, clearListComplete } from '~/sdk/state/listActions';
import type { ChangeOutcome, Dispatch, FetchedLists } from '../activity';
import { toNamedFields, type ValuesOf } from '../fields';
import { eventFields, LIST_OPERATIONS, ListWriteBase } from './listWriteBase';

const fields = [['listToBeCleared', isFullList], ['customerId', isString], ...eventFields] as const;

/** Marks every item of a list as completed. No item is removed. */
export class ClearListActivity extends ListWriteBase<unknown, unknown> {
  static getFields = () => fields;
  readonly customerId: string;
  private list: IFullList;
  /** The items without the clear, for a rollback. */
  private rows: Map<string, ListItem>;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    super(tools, { className: 'ClearListActivity', operation: LIST_OPERATIONS.CLEAR, service: 'v2' }, given);
    this.customerId = given.customerId;
    this.list = given.listToBeCleared;
    this.rows = byId(this.list);
  }

  get listToBeCleared(): IFullList {
    return { ...this.list, listItems: [...this.rows.values()] };
  }

  override async optimisticCommit(dispatch: Dispatch): Promise<unknown> {
    dispatch(clearList(this.getListId()));
    return this.createClearListOptimisticResponse('SCHEDULED');
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    return service.clearList(this.getListId(), this.tools.kova.start(API.CLEAR_LIST));
  }

  async commit(result: unknown, dispatch: Dispatch) {
    dispatch(clearListComplete(this.getListId(), 'COMMIT', [...this.rows.values()]));
    return result;
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(clearListComplete(this.getListId(), 'ROLLBACK', [...this.rows.values()]));
    return this.createClearListOptimisticResponse('FAILED');
  }

  getListId() {
    return this.list.listInfo.listId;
  }

  rebaseOntoList(list: IFullList): ListInfo {
    this.list = list;
    this.rows = byId(list);
    return list.listInfo;
  }

  override rebaseOnto(item: ListItem): ListItem {
    // The item may still be in `rows` under its temporary id, from before its creation was confirmed.
    if (item.localId) this.forgetItem(OFFLINE_ITEM_ID_PREFIX + item.localId);
    this.rows.set(item.id, item);
    return { ...item, completed: true };
  }

  override forgetItem(itemId: string) {
    this.rows.delete(itemId);
  }

  override checkOutcome({ lists }: FetchedLists): ChangeOutcome {
    const items = lists.get(this.getListId())?.listItems;
    const wasOpen = ({ id }: ListItem) => this.rows.get(id)?.completed === false;
    const hadOpenItems = [...this.rows.values()].some(wasOpen);
    // Ignore items that other devices have added since: a second clear would complete them, too. Items that they have
    // restored since are completed again: they look as if the first clear had failed.
    // Without known open items, check all: the list may never have been read.
    const isCleared = items?.every((item) => item.completed || (hadOpenItems && !wasOpen(item)));
    return isCleared ? { is: 'done', result: this.createClearListOptimisticResponse('SCHEDULED') } : { is: 'pending' };
  }

  private createClearListOptimisticResponse(listClearingStatus: string) {
    const now = this.tools.clock.now();
    const { customerId } = this;
    const listId = this.getListId();
    return { listClearingJob: { listClearingStatus, listId, customerId, createAt: now, updateAt: now } };
  }
}

const byId = ({ listItems }: IFullList) => new Map(listItems.map((item) => [item.id, item]));
