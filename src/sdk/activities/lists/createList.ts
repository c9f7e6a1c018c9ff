import type { SdkTools } from '~/sdk/config/tools';
import type { IFullList, ListContainer, ListInfo } from '~/sdk/model/lists';
import { transformListInfoV2ResponseToV1 } from '~/sdk/model/listTransform';
import { createTempNewListContainer } from '~/sdk/model/temporaryRecords';
import { isListContainer, isString, optional } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { createList, createListComplete, deleteList } from '~/sdk/state/listActions';
import type { ChangeOutcome, Dispatch, FetchedLists } from '../activity';
import { activityLifeCycle, additionalBIParam, eventName } from '../commonFields';
import { type FieldsOf, toNamedFields, type ValuesOf } from '../fields';
import { LIST_OPERATIONS, ListWriteBase } from './listWriteBase';

const fields = [
  ['listName', isString],
  eventName,
  ['customerId', isString],
  additionalBIParam,
  activityLifeCycle,
  ['optimisticListContainer', optional(isListContainer)],
] as const;
type Values = ValuesOf<typeof fields>;

/** Shows the list under a temporary id until the service has created it. */
abstract class ListCreation extends ListWriteBase<ListContainer, ListContainer> {
  static getFields = () => fields;
  readonly listName: string;
  readonly customerId: string;
  readonly optimisticListContainer: ListContainer;

  constructor(tools: SdkTools, className: string, service: 'v1' | 'v2', given: FieldsOf<typeof fields>) {
    super(tools, { className, operation: LIST_OPERATIONS.CREATE, service }, given);
    const { listName, customerId, optimisticListContainer } = given;
    this.listName = listName;
    this.customerId = customerId;
    this.optimisticListContainer = optimisticListContainer ?? createTempNewListContainer(tools, listName, customerId);
  }

  override async optimisticCommit(dispatch: Dispatch) {
    dispatch(createList(this.temporary));
    return this.optimisticListContainer;
  }

  async commit(result: ListContainer, dispatch: Dispatch) {
    dispatch(createListComplete(result.listInfo, true, this.temporary));
    return result;
  }

  override async rollback(error: Error, dispatch: Dispatch) {
    this.error = error;
    dispatch(deleteList(this.temporary));
    return this.optimisticListContainer;
  }

  getOptimisticListContainer() {
    return this.optimisticListContainer;
  }

  getListId() {
    return this.temporary.listId;
  }

  rebaseOntoList({ listInfo }: IFullList): ListInfo {
    return listInfo;
  }

  override checkOutcome({ lists, isKnown }: FetchedLists): ChangeOutcome {
    const made = [...lists.values()].find(
      ({ listInfo }) => listInfo.listName === this.listName && !isKnown(listInfo.listId),
    );
    return made ? { is: 'done', result: made } : { is: 'pending' };
  }

  protected get temporary(): ListInfo {
    return this.optimisticListContainer.listInfo;
  }
}

export class CreateListActivity extends ListCreation {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, 'CreateListActivity', 'v1', toNamedFields(values, fields));
  }

  async remoteEffect() {
    const service = await this.tools.services.v1();
    return service.createList(this.temporary, this.tools.kova.start(API.CREATE_LIST));
  }
}

export class CreateListV2Activity extends ListCreation {
  constructor(tools: SdkTools, ...values: Values) {
    super(tools, 'CreateListV2Activity', 'v2', toNamedFields(values, fields));
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    const stored = await service.createList(this.temporary, this.tools.kova.start(API.CREATE_LIST));
    return transformListInfoV2ResponseToV1(stored, this.optimisticListContainer);
  }
}
