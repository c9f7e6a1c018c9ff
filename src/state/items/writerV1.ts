/** Writes items through the first interface of the list service, which takes and stores whole items. */
import { featureStore } from '~/core/features/current';
import { removeItemPersonInfoMetadata } from '~/sdk/activities/items/writes/updateListItem';
import type { ListItem } from '~/sdk/model/lists';
import { EVENT } from '~/state/metrics/events';
import { getCustomBIMetrics } from './customBIMetrics';
import { findImpetus, type ImpetusEntries } from './impetus';
import type { Edit, ItemWriter, Writing } from './itemWriter';

/** `second` writes what this interface has no operation for: quantities and notes. */
export function createWriterV1({ state, services, stored }: Writing, second: ItemWriter): ItemWriter {
  const { listApi, clock } = services;
  const isRetired = featureStore().isProfilePickerRetiredSelector(state);
  const customBIMetrics = (eventType?: string) => getCustomBIMetrics(state, listApi, eventType);

  return {
    async add({ name, listId, category, metadata, facts, eventType }) {
      const impetus = await findImpetus(state, services);
      const all = metadata || impetus ? [...(metadata ?? []), ...(impetus ?? [])] : undefined;
      const further = [facts, all, isRetired, customBIMetrics(eventType)] as const;
      return listApi.addItemToListAsync(name, listId, EVENT.ADD_ITEM, category, ...further);
    },

    async edit(item, edit, eventName, facts) {
      if (!('value' in edit || 'completed' in edit)) return second.edit(item, edit, eventName, facts);
      const impetus = await findImpetus(state, services);
      const held = stored(item);
      const changed = copyItemForLegacyUpdate(held, edit, impetus, clock.now());
      const further = [eventName, facts, isRetired, customBIMetrics()] as const;
      return 'value' in edit
        ? listApi.editListItemAsync(held, changed, ...further)
        : listApi.checkoffListItemAsync(held, changed, ...further);
    },

    remove: (item, facts) => listApi.deleteListItemAsync(stored(item), EVENT.DELETE_ITEM, facts, customBIMetrics()),
    removeSpeaker: (item) => listApi.speakerFeedbackAsync(stored(item), EVENT.CLICK_FEEDBACK_INCORRECT_SPEAKER),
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
