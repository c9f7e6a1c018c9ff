/** Writes items through the first interface of the list service, which takes and stores whole items. */
import { removeItemPersonInfoMetadata } from '~/sdk/activities/items/writes/updateListItem';
import type { ListItem } from '~/sdk/model/lists';
import { EVENT } from '~/state/metrics/events';
import { findImpetus, type ImpetusEntries, withImpetus } from './impetus';
import type { Edit, ItemWriter, Writing } from './itemWriter';

/** The writer of the second interface writes what this interface has no operation for: quantities and notes. */
export function createWriterV1(writing: Writing, writerV2: ItemWriter): ItemWriter {
  const { state, services, listApi, isProfilePickerRetired, customBIMetrics, stored } = writing;

  return {
    async add({ name, listId, category, metadata, facts, eventType }) {
      const entries = withImpetus(metadata, await findImpetus(state, services));
      const further = [facts, entries, isProfilePickerRetired, customBIMetrics(eventType)] as const;
      return listApi().addItemToListAsync(name, listId, EVENT.ADD_ITEM, category, ...further);
    },

    async edit(item, edit, eventName, facts) {
      if (!('value' in edit || 'completed' in edit)) return writerV2.edit(item, edit, eventName, facts);
      const impetus = await findImpetus(state, services);
      const held = stored(item);
      if (!held) return;
      const changed = copyItemForLegacyUpdate(held, edit, impetus, services.clock.now());
      const further = [eventName, facts, isProfilePickerRetired, customBIMetrics()] as const;
      return 'value' in edit
        ? listApi().editListItemAsync(held, changed, ...further)
        : listApi().checkoffListItemAsync(held, changed, ...further);
    },

    remove: (item, facts) =>
      listApi().deleteListItemAsync(stored(item) ?? item, EVENT.DELETE_ITEM, facts, customBIMetrics()),
    removeSpeaker: (item) =>
      listApi().speakerFeedbackAsync(stored(item) ?? item, EVENT.CLICK_FEEDBACK_INCORRECT_SPEAKER),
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
