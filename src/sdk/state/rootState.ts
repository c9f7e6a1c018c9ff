import { type ActivityQueueState, activityQueueReducer } from './activityQueue';
import { type CsrfState, csrfReducer } from './csrf';
import { type IListState, listReducer } from './list';
import { type INetworkState, networkReducer } from './network';
import { type ShoppingMetadataState, shoppingMetadataReducer } from './shoppingMetadata';

/** The SDK's part of the state; the application's state has these slices and its own. */
export type RootState = {
  readonly list: IListState;
  readonly network: INetworkState;
  readonly activityQueue: ActivityQueueState;
  readonly csrf: CsrfState;
  readonly shoppingMetadata: ShoppingMetadataState;
};

export const rootReducers = {
  list: listReducer,
  network: networkReducer,
  activityQueue: activityQueueReducer,
  csrf: csrfReducer,
  shoppingMetadata: shoppingMetadataReducer,
};
