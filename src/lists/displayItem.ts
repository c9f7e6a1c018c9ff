import type { ListItem } from '~/sdk/model/lists';
import { type RecommendationFields, recommendationFieldsOf } from './recommendations';
import { type SpeakerFields, speakerOf } from './speakers';

/**
 * A stored item with its display fields: who added it, its location in the store, and in `categoryValue` the category
 * under which it is shown. Don't store or send it: make changes from the stored item.
 */
export type DisplayItem = ListItem & SpeakerFields & RecommendationFields;

/** Returns the same object for an item while its category is unchanged, so that its row doesn't re-render. */
export function createDisplayItemMapper(locationSeparator: string) {
  const cache = new WeakMap<ListItem, DisplayItem>();
  return (item: ListItem, categoryValue: string): DisplayItem => {
    const cached = cache.get(item);
    if (cached?.categoryValue === categoryValue) return cached;
    const display = {
      ...item,
      ...speakerOf(item)?.fields,
      ...recommendationFieldsOf(item, locationSeparator),
      categoryValue,
    };
    cache.set(item, display);
    return display;
  };
}
