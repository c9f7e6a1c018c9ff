/*
 * Builds the title of a list from its own name, its default flag and, if it is shared, its owner's
 * first name. Fixed texts and the owner pattern come from the current localization.
 */
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { truncateText } from '~/resources/truncateText';
import { type ListInfo, SHARE_TYPE_SHARED_LIST } from '~/sdk/model/lists';

/** The name that the screen shows. For another customer's list, it begins with that customer's first name. */
export function getDisplayedListName(listInfo: ListInfo | null | undefined, ownerNameLimit = 18): string {
  const { GROCERY_V2_DEFAULT_LIST_NAME, NSL_LIST } = getLocalizedConstants();
  // A default list loses its stored name here, so that a localized text replaces it below.
  const ownName = listInfo?.defaultList ? '' : listInfo?.listName;
  const owner = listInfo?.shareType === SHARE_TYPE_SHARED_LIST ? listInfo.customerName : undefined;
  // A shared list without a name gets the general default name, without its owner.
  if (!owner || !(ownName || listInfo?.defaultList)) return ownName || GROCERY_V2_DEFAULT_LIST_NAME;
  return getLocalizationManager().getLocalizedStrings('NSL_sharedListNameFramework', {
    listOwnerName: getCustomerFirstName(owner, ownerNameLimit),
    listName: ownName || NSL_LIST,
  });
}

export function getCustomerFirstName(name: string, limit: number): string {
  // Without `trim`, a leading space would make the first part empty.
  const [firstName = ''] = name.trim().split(/\s+/);
  // The dots come on top of the limit.
  return firstName.length > limit ? `${truncateText(firstName, limit)}...` : firstName;
}
