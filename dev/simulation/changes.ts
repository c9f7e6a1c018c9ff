/** The item changes that a customer can make, through the v1 or the v2 API. */
import { AddListItemActivity } from '~/sdk/activities/items/writes/addListItem';
import { CreateListItemBatchV2Activity } from '~/sdk/activities/items/writes/createListItemBatchV2';
import { DeleteListItemActivity, DeleteListItemV2Activity } from '~/sdk/activities/items/writes/deleteListItem';
import { UpdateListItemActivity } from '~/sdk/activities/items/writes/updateListItem';
import { UpdateListItemV2Activity } from '~/sdk/activities/items/writes/updateListItemV2';
import type { SdkTools } from '~/sdk/config/tools';
import type { ItemAttribute } from '~/sdk/model/itemsV2';
import type { ListItem } from '~/sdk/model/lists';
import type { Change } from '../testing/testPhone';

type Service = 'v1' | 'v2';
export type Edit = Partial<Pick<ListItem, 'value' | 'completed' | 'quantity' | 'note'>>;

export const createAddActivity = (tools: SdkTools, service: Service, listId: string, ...names: string[]) =>
  service === 'v1'
    ? new AddListItemActivity(tools, names[0] ?? '', listId, 'Add_item')
    : new CreateListItemBatchV2Activity(
        tools,
        { items: names.map((itemName) => ({ itemType: 'KEYWORD', itemName })) },
        listId,
        'Add_item',
      );

export function createEditActivity(tools: SdkTools, service: Service, item: ListItem, edit: Edit) {
  if (service === 'v1') {
    const changed = { ...item, ...edit, updatedDateTime: tools.clock.now() };
    return new UpdateListItemActivity(tools, item, changed, 'Edit_item', 'EDIT');
  }
  const itemAttributesToUpdate: ItemAttribute[] = [];
  if (edit.value !== undefined) itemAttributesToUpdate.push({ type: 'itemName', value: edit.value });
  if (edit.completed !== undefined) {
    itemAttributesToUpdate.push({ type: 'itemStatus', value: edit.completed ? 'COMPLETE' : 'ACTIVE' });
  }
  if (edit.quantity !== undefined) itemAttributesToUpdate.push({ type: 'quantity', value: edit.quantity });
  if (edit.note !== undefined) itemAttributesToUpdate.push({ type: 'note', value: edit.note });
  return new UpdateListItemV2Activity(tools, item, { itemAttributesToUpdate }, 'Edit_item', 'UPDATE');
}

export const createDeleteActivity = (tools: SdkTools, service: Service, item: ListItem) =>
  service === 'v1'
    ? new DeleteListItemActivity(tools, item, 'Delete_item')
    : new DeleteListItemV2Activity(tools, item, 'Delete_item');

export const add =
  (...names: string[]): Change =>
  ({ execute, tools, service, list }) =>
    execute(createAddActivity(tools, service, list().listInfo.listId, ...names));

export const edit =
  (name: string, changes: Edit): Change =>
  ({ execute, tools, service, item }) =>
    execute(createEditActivity(tools, service, item(name), changes));

export const rename = (name: string, value: string) => edit(name, { value });
export const complete = (name: string) => edit(name, { completed: true });
export const setQuantity = (name: string, quantity: number) => edit(name, { quantity });
export const remove =
  (name: string): Change =>
  ({ execute, tools, service, item }) =>
    execute(createDeleteActivity(tools, service, item(name)));
