import { readEach, stringOr } from '~/sdk/model/reading';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import { FORGET_CUSTOMER, type forgetCustomer } from './signIn/forgetCustomer';
import type { IAppState } from './state';

/** A wish list of the customer's account. Items can be moved there. */
export type WishList = { readonly listId: string; readonly listName: string; readonly [field: string]: unknown };

export type CorvaneListState = { readonly allLists: readonly WishList[] };

export const initialState: CorvaneListState = { allLists: [] };

export const readWishList = (value: unknown): WishList | undefined =>
  isRecord(value) && isString(value.listId)
    ? { ...value, listId: value.listId, listName: stringOr(value.listName, '') }
    : undefined;

/** Shown until the next response of the service, and offline. */
export const storedWishLists: StoredSliceRules<CorvaneListState> = {
  keep: 'copy',
  read: ({ allLists }) => ({ allLists: readEach(allLists, readWishList) }),
};

export const fetchCorvaneListsComplete = (allLists: readonly WishList[]) =>
  ({ type: ActionType.FETCH_CORVANE_LISTS_COMPLETE, allLists }) as const;

type CorvaneListAction = ReturnType<typeof fetchCorvaneListsComplete | typeof forgetCustomer>;

export function corvaneListReducer(state = initialState, action: CorvaneListAction): CorvaneListState {
  switch (action.type) {
    case ActionType.FETCH_CORVANE_LISTS_COMPLETE:
      return { allLists: action.allLists };
    case FORGET_CUSTOMER:
      return initialState;
    default:
      return state;
  }
}

export const corvaneListsSelector = (state: IAppState) => state.corvaneList.allLists;
