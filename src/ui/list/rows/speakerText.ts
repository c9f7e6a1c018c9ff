import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import type { RowLook } from './rowLook';

type Look = Pick<RowLook, 'isProfilePickerRetired' | 'isUVZP2NewCXEnabled'>;

/** Who did what with the item last. How long ago follows. */
export function speakerLead(item: DisplayItem, { isProfilePickerRetired, isUVZP2NewCXEnabled }: Look): string {
  const { ITEM_COMPLETED, ITEM_UPDATED, ITEM_ADDED, ADDED_VIA_SHARED_LINK } = getLocalizedConstants();
  const { formattedName: name, completed, createdDateTime, updatedDateTime, isAddedAnonymously } = item;
  // With profiles retired, the account's person stands behind each change, not only behind the first.
  const signed = (deed: string) => (name && isProfilePickerRetired ? `${name} ${deed.toLowerCase()},` : deed);

  if (completed) return signed(ITEM_COMPLETED);
  if (updatedDateTime > createdDateTime) return signed(ITEM_UPDATED);
  if (isUVZP2NewCXEnabled && isAddedAnonymously) return `${ADDED_VIA_SHARED_LINK},`;
  if (name) return `${getLocalizationManager().getLocalizedStrings('addedBy', { user: name })},`;
  return ITEM_ADDED;
}
