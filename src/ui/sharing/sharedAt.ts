/** Format when a link was last shared. Return an empty string for anything but a timestamp: the service sends it. */
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';

/** For the read-only link. */
export const formatDateForLastShared = (sharedAt: unknown): string =>
  formatSharedAt(sharedAt, (date) => `${getLocalizedConstants().SHARED_ON} ${date}`);

/** For the link that lets others add items. */
export const formatDateForAnonymousAddLastShared = (sharedAt: unknown): string =>
  formatSharedAt(sharedAt, (date, time) =>
    getLocalizationManager().getLocalizedStrings('NSL_sharedAt', { date, time }),
  );

/** For the invitation to share the list permanently. */
export const formatDateForPermanentSharingLastShared = (sharedAt: unknown): string =>
  formatSharedAt(sharedAt, (date) => `${getLocalizedConstants().PERMANENT_SHARING_SHARED} ${date}`);

function formatSharedAt(sharedAt: unknown, format: (date: string, time: string) => string): string {
  if (typeof sharedAt !== 'number' || !Number.isInteger(sharedAt)) return '';
  const sharedDate = new Date(sharedAt);
  return format(
    `${sharedDate.getMonth() + 1}/${sharedDate.getDate()}/${sharedDate.getFullYear()}`,
    sharedDate.toLocaleTimeString(undefined, { hour: '2-digit', minute: '2-digit' }),
  );
}
