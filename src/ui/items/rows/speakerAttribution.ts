import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import type { RowConfig } from './rowConfig';

type Config = Pick<RowConfig, 'isProfilePickerRetired' | 'isUVZP2NewCXEnabled'>;

/** Says who last changed the item, and how. The caller appends how long ago. */
export function speakerAttribution(item: DisplayItem, { isProfilePickerRetired, isUVZP2NewCXEnabled }: Config): string {
  const { ITEM_COMPLETED, ITEM_UPDATED, ITEM_ADDED, ADDED_VIA_SHARED_LINK } = getLocalizedConstants();
  const { formattedName: name, completed, createdDateTime, updatedDateTime, isAddedAnonymously } = item;
  // `name` is the person who changed the item last if the profile picker is retired, otherwise the one who added it.
  const withName = (action: string) => (name && isProfilePickerRetired ? `${name} ${action.toLowerCase()},` : action);

  if (completed) return withName(ITEM_COMPLETED);
  if (updatedDateTime > createdDateTime) return withName(ITEM_UPDATED);
  if (isUVZP2NewCXEnabled && isAddedAnonymously) return `${ADDED_VIA_SHARED_LINK},`;
  if (name) return `${getLocalizationManager().getLocalizedStrings('addedBy', { user: name })},`;
  return ITEM_ADDED;
}
