import type { ListItem } from '~/sdk/model/lists';
import { type RecommendationFields, recommendationFieldsOf } from './recommendations';
import { type SpeakerFields, speakerOf } from './speakers';

/**
 * An item as the screens show it: its stored record with who added it, where it lies in the store and, in
 * `categoryValue`, the category under which it is shown. What is sent or stored is made from the stored record.
 */
export type DisplayItem = ListItem & SpeakerFields & RecommendationFields;

/** Returns the same object for a stored record as long as its category stays, so that its row need not draw again. */
export function createDisplayItemMapper(locationSeparator: string) {
  const shown = new WeakMap<ListItem, DisplayItem>();
  return (item: ListItem, categoryValue: string): DisplayItem => {
    const cached = shown.get(item);
    if (cached?.categoryValue === categoryValue) return cached;
    const display = {
      ...item,
      ...speakerOf(item)?.fields,
      ...recommendationFieldsOf(item, locationSeparator),
      categoryValue,
    };
    shown.set(item, display);
    return display;
  };
}
