import type { SdkTools } from '~/sdk/config/tools';
import { buildListItemWithItemAttributes } from '~/sdk/model/itemAttributes';
import type { UpdateItemRequestBody } from '~/sdk/model/itemsV2';
import { transformItemV2ResponseToListItem } from '~/sdk/model/itemTransform';
import type { ListItem } from '~/sdk/model/lists';
import { isListItem, isRecord } from '~/sdk/model/typeGuards';
import { API } from '~/sdk/services/api';
import { withoutRecommendations } from '~/sdk/state/listMetadata';
import { toNamedFields, type ValuesOf } from '../../fields';
import { commonUpdateFields, UpdateListItemBaseActivity } from './updateListItem';

const isUpdateBody = (value: unknown): value is UpdateItemRequestBody => isRecord(value);

const fields = [
  ['oldListItem', isListItem],
  ['updateListItemRequestBody', isUpdateBody],
  ...commonUpdateFields,
] as const;

/** Event name for adding a new item's quantity to an existing item of the same name. */
export const UPDATE_DUPLICATE = 'update_item_dup';

/**
 * Updates an item through the v2 API. It takes only the changes, and rejects them if the item has changed since it was
 * read.
 */
export class UpdateListItemV2Activity extends UpdateListItemBaseActivity {
  static getFields = () => fields;
  static getClassName = () => 'UpdateListItemV2Activity';
  updateListItemRequestBody: UpdateItemRequestBody;
  newListItem: ListItem;

  constructor(tools: SdkTools, ...values: ValuesOf<typeof fields>) {
    const given = toNamedFields(values, fields);
    super(tools, { className: UpdateListItemV2Activity.getClassName(), service: 'v2' }, given);
    this.updateListItemRequestBody = given.updateListItemRequestBody;
    this.newListItem = this.applyTo(this.oldListItem);
  }

  async remoteEffect() {
    const service = await this.tools.services.v2();
    const { listId, id, version } = this.oldListItem;
    const counter = this.tools.kova.start(API.UPDATE_LIST_ITEM);
    const response = await service.updateListItem(this.updateListItemRequestBody, listId, id, version, counter);
    const item = transformItemV2ResponseToListItem(response, this.newListItem);
    // The store's products belong to the old name. The next read brings the right ones.
    return item.value === this.oldListItem.value ? item : withoutRecommendations(item);
  }

  override rebaseOnto(item: ListItem): ListItem {
    // Another device has completed the item: reopen it, or the new item would be missing from the list.
    if (this.eventName === UPDATE_DUPLICATE && item.completed && !this.oldListItem.completed) {
      const { itemAttributesToUpdate = [], ...body } = this.updateListItemRequestBody;
      const others = itemAttributesToUpdate.filter(({ type }) => type !== 'itemStatus');
      const reopen = { type: 'itemStatus', value: 'ACTIVE' } as const;
      this.updateListItemRequestBody = { ...body, itemAttributesToUpdate: [...others, reopen] };
    }
    return super.rebaseOnto(item);
  }

  getRequestBody() {
    return this.updateListItemRequestBody;
  }

  setRequestBody(body: UpdateItemRequestBody) {
    this.updateListItemRequestBody = body;
  }

  getItemId() {
    return this.oldListItem.id;
  }

  protected applyTo(item: ListItem): ListItem {
    const changed = buildListItemWithItemAttributes(item, this.updateListItemRequestBody);
    return { ...changed, updatedDateTime: this.tools.clock.now() };
  }
}
