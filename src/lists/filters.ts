import { DAY } from '~/platform/time';
import type { DisplayItem } from './displayItem';
import { ANONYMOUS_ID, DAYS, type DayOption, type ProfileOption } from './organization';

export type Filters = { readonly profiles: readonly ProfileOption[]; readonly days: readonly DayOption[] };

/** Returns the time from which the filters hide an item: it can get too old for the filter by days. */
export type ShownUntil = (item: DisplayItem) => number;

/** Combines the chosen filters. Returns `undefined` if there are none. */
export function shownUntil({ profiles, days }: Filters): ShownUntil | undefined {
  if (profiles.length + days.length === 0) return undefined;
  const period = days.length > 0 ? DAY * Math.max(...days.map((option) => DAYS[option])) : Number.POSITIVE_INFINITY;
  const isByChosen = (item: DisplayItem) => profiles.some((profile) => isAddedBy(item, profile));
  return (item) =>
    profiles.length === 0 || isByChosen(item) ? item.updatedDateTime + period : Number.NEGATIVE_INFINITY;
}

const isAddedBy = ({ personIdentifier, formattedName }: DisplayItem, { personId }: ProfileOption): boolean =>
  personId === ANONYMOUS_ID
    ? !personIdentifier || personIdentifier === ANONYMOUS_ID || !formattedName
    : personIdentifier === personId;
