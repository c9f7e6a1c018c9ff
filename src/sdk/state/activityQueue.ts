/** The slice with the activity queue. Only the task dispatcher writes it. */
import { createSelector } from 'reselect';
import type { AbstractActivity } from '../activities/activity';
import { ActivityType } from '../model/activityType';
import type { RootState } from './rootState';

export const ACTION_PERSIST_ACTIVITIES = 'ACTIVITY_PERSIST';

export type ActivityQueueState = {
  /** Oldest first. */
  readonly queue: readonly AbstractActivity[];
  /** The customer who owns the queue. `undefined` before the first sign-in. */
  readonly directedId?: string | undefined;
};

export const persistActivityQueue = (queue: readonly AbstractActivity[], directedId?: string) =>
  ({ type: ACTION_PERSIST_ACTIVITIES, payload: { queue, directedId } }) as const;

export type ActivityQueueAction = ReturnType<typeof persistActivityQueue>;

const initialState: ActivityQueueState = { queue: [] };

export function activityQueueReducer(state = initialState, action: ActivityQueueAction): ActivityQueueState {
  return action.type === ACTION_PERSIST_ACTIVITIES ? action.payload : state;
}

export const activityQueueSelector = (state: RootState) => state.activityQueue?.queue ?? [];

const hasTypeInQueue = (...types: readonly ActivityType[]) =>
  createSelector([activityQueueSelector], (queue) => queue.some(({ activityType }) => types.includes(activityType)));

export const hasReadListDataInActivityQueueSelector = hasTypeInQueue(
  ActivityType.READ_LIST_DATA,
  ActivityType.WRITE_LIST_DATA,
  ActivityType.SYNC,
);
export const hasReadListDataSharingInActivityQueueSelector = hasTypeInQueue(ActivityType.READ_LIST_DATA_SHARING);
