/** The customer's shopping lists as this device knows them: what the service said, with the waiting changes on top. */
import type { AllLists } from '../model/lists';
import type { ListAction } from './listActions';

export type ETagContext = {
  readonly lists: readonly {
    readonly listId: string;
    readonly eTags: readonly { readonly name: string; readonly value: string }[];
  }[];
};

export type IListState = {
  /** In the order in which the lists came; a list that left and came back is last. */
  readonly allLists: AllLists;
  readonly currentListId: string;
  /** When a fetch last changed the lists; 0 for never. */
  readonly lastRefresh: number;
  /** Per list, the version of the product recommendations that the service last announced as new. */
  readonly eTagContext: ETagContext;
};

export const initialListState: IListState = {
  allLists: new Map(),
  currentListId: '',
  lastRefresh: 0,
  eTagContext: { lists: [] },
};

export function listReducer(state = initialListState, _action: ListAction): IListState {
  return state;
}
