/** Changes items through the v1 API, which takes and stores whole items. */
import { removeItemPersonInfoMetadata } from '~/sdk/activities/items/writes/updateListItem';
import type { ListItem } from '~/sdk/model/lists';
import { EVENT } from '~/state/metrics/events';
import { findImpetus, type ImpetusEntries, withImpetus } from './impetus';
import type { Edit, ItemWriter, WriterContext } from './itemWriter';

/** Leaves quantities and notes to `writerV2`: the v1 API has no operations for them. */
export function createWriterV1(context: WriterContext, writerV2: ItemWriter): ItemWriter {
  const { state, services, listApi, isProfilePickerRetired, customBIMetrics, findStoredItem } = context;

  return {
    async add({ name, listId, category, metadata, eventProperties, eventType }) {
      const entries = withImpetus(metadata, await findImpetus(state, services));
      return listApi().addItemToListAsync(
        name,
        listId,
        EVENT.ADD_ITEM,
        category,
        eventProperties,
        entries,
        isProfilePickerRetired,
        customBIMetrics(eventType),
      );
    },

    async edit(item, edit, eventName, eventProperties) {
      if (!('value' in edit || 'completed' in edit)) return writerV2.edit(item, edit, eventName, eventProperties);
      const impetus = await findImpetus(state, services);
      const storedItem = findStoredItem(item);
      if (!storedItem) return;
      const changed = copyItemForLegacyUpdate(storedItem, edit, impetus, services.clock.now());
      const save = 'value' in edit ? listApi().editListItemAsync : listApi().checkoffListItemAsync;
      return save(storedItem, changed, eventName, eventProperties, isProfilePickerRetired, customBIMetrics());
    },

    remove: (item, eventProperties) =>
      listApi().deleteListItemAsync(
        findStoredItem(item) ?? item,
        EVENT.DELETE_ITEM,
        eventProperties,
        customBIMetrics(),
      ),
    removeSpeaker: (item) =>
      listApi().speakerFeedbackAsync(findStoredItem(item) ?? item, EVENT.CLICK_FEEDBACK_INCORRECT_SPEAKER),
  };
}

const copyItemForLegacyUpdate = (
  item: ListItem,
  edit: Edit,
  impetus: ImpetusEntries | undefined,
  updatedDateTime: number,
): ListItem => ({
  ...item,
  ...edit,
  updatedDateTime,
  ...(impetus && { listItemMetadata: [...(removeItemPersonInfoMetadata(item) ?? []), ...impetus] }),
});
