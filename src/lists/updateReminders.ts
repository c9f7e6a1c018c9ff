import type { ListItem } from '~/sdk/model/lists';
import { shouldShowUpdateReminder } from './items';

type Items = readonly ListItem[];

/** Whether other devices have added or renamed items since `oldItems`. In another list, all recent changes count. */
export function hasNewUpdateReminders(isSameList: boolean, oldItems: Items, newItems: Items): boolean {
  const reminders = newItems.filter((item) => shouldShowUpdateReminder(item));
  if (!isSameList || reminders.length === 0) return reminders.length > 0;
  const oldValues = new Map<string, string>();
  for (const item of oldItems) if (shouldShowUpdateReminder(item)) oldValues.set(item.id, item.value);
  return reminders.some(({ id, value }) => oldValues.get(id) !== value);
}
