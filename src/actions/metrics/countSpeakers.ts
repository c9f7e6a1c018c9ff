import type { AppServices, AppStore } from '~/actions/thunk';
import { changesBetween } from '~/lists/changes';
import { type SpeakerType, speakerOf } from '~/lists/speakers';
import type { Unsubscribe } from '~/platform/interfaces';
import type { ListItem } from '~/sdk/model/lists';
import { OFFLINE_ITEM_ID_PREFIX } from '~/sdk/model/temporaryRecords';
import { currentListItemsSelector } from '~/sdk/state/list';

/**
 * Counts the items of the current list by type of speaker: each item once, when the service has confirmed it. Call once
 * for each state store.
 */
export function countSpeakers({ getState, subscribe }: AppStore, { kova }: Pick<AppServices, 'kova'>): Unsubscribe {
  const counted = new Set<string>();
  const count = (items: readonly ListItem[]) => {
    const counts = new Map<SpeakerType, number>();
    for (const item of items) {
      // The service gives a new item another id, and completes its metadata.
      if (item.id.startsWith(OFFLINE_ITEM_ID_PREFIX)) continue;
      const type = speakerOf(item)?.type;
      if (!type || counted.has(item.id)) continue;
      counted.add(item.id);
      counts.set(type, (counts.get(type) ?? 0) + 1);
    }
    for (const [type, number] of counts) kova.start(type).record(number);
  };

  let items = currentListItemsSelector(getState());
  count(items);
  return subscribe(() => {
    const next = currentListItemsSelector(getState());
    if (next === items) return;
    count(changesBetween(items, next)?.added ?? next);
    items = next;
  });
}
