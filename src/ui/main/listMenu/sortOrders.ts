import { SORT_LIST_PREFERENCE_ID } from '~/lists/organization';

const { NEWEST_TO_OLDEST, OLDEST_TO_NEWEST, A_TO_Z, Z_TO_A } = SORT_LIST_PREFERENCE_ID;

/** Each is also the name of its label. Other orders can be stored as the choice: then none of these is marked. */
export const menuSortOrders = [NEWEST_TO_OLDEST, OLDEST_TO_NEWEST, A_TO_Z, Z_TO_A] as const;

/** `undefined` for an order that only the organisation sheet has. */
export const chosenSortOrder = (sortPreferenceId: string) =>
  menuSortOrders.find((order) => order === (sortPreferenceId || NEWEST_TO_OLDEST));
