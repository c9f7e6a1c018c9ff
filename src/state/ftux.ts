/** Whether the customer has finished the first-use tour, and when. */
import { booleanOr, numberOr } from '~/sdk/model/reading';
import type { StoredSliceRules } from '~/sdk/state/persistence/sliceRecords';
import { ActionType } from './actionTypes';
import type { IAppState } from './state';

export type FtuxState = {
  readonly isFinishedFtux: boolean;
  readonly startTime?: number | undefined;
  readonly endTime?: number | undefined;
};

const initialState: FtuxState = { isFinishedFtux: false };

export const storedFtux: StoredSliceRules<FtuxState> = {
  keep: 'own',
  read: ({ isFinishedFtux, startTime, endTime }) => ({
    isFinishedFtux: booleanOr(isFinishedFtux, false),
    startTime: numberOr(startTime, undefined),
    endTime: numberOr(endTime, undefined),
  }),
};

/** Reports that the tour has opened. No reducer handles it. */
export const loadFtux = () => ({ type: ActionType.LOAD_FTUX }) as const;
/** Leave out the times if the tour was skipped. */
export const finishedFtux = (startTime?: number, endTime?: number) =>
  ({ type: ActionType.FINISHED_FTUX, startTime, endTime }) as const;
export const onResetFtux = () => ({ type: ActionType.RESET_FTUX }) as const;

type FtuxAction = ReturnType<typeof finishedFtux | typeof onResetFtux>;

export function ftuxReducer(state = initialState, action: FtuxAction): FtuxState {
  switch (action.type) {
    case ActionType.FINISHED_FTUX:
      return { isFinishedFtux: true, startTime: action.startTime, endTime: action.endTime };
    case ActionType.RESET_FTUX:
      return initialState;
    default:
      return state;
  }
}

export const isFinishedFtuxSelector = (state: IAppState) => state.ftux.isFinishedFtux;

export const ftuxEndTimeSelector = (state: IAppState) => state.ftux.endTime;
/** How long the tour was open, in milliseconds. 0 if it was skipped. */
export const ftuxShownTimeSelector = ({ ftux: { startTime, endTime } }: IAppState) =>
  startTime && endTime ? endTime - startTime : 0;
