import { SORT_LIST_PREFERENCE_ID } from '~/lists/organization';

const { NEWEST_TO_OLDEST, OLDEST_TO_NEWEST, A_TO_Z, Z_TO_A } = SORT_LIST_PREFERENCE_ID;

/** Each is also the key of its label. */
export const menuSortOrders = [NEWEST_TO_OLDEST, OLDEST_TO_NEWEST, A_TO_Z, Z_TO_A] as const;

/** `undefined` for an order that only the organization sheet has: then none is marked. */
export const chosenSortOrder = (sortPreferenceId: string) =>
  menuSortOrders.find((order) => order === (sortPreferenceId || NEWEST_TO_OLDEST));
