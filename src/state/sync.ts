/*
 * Tracks whether queued actions and metrics are being sent, as two independent flags that start
 * and end actions switch on and off.
 */
import { ListActionType } from '~/sdk/state/listActions';
import { ActionType } from './actionTypes';
import type { IAppState } from './state';

/** What is being sent after an offline period. Not stored: a stored `true` would block every later sync. */
export type SyncState = { readonly isSyncingActions: boolean; readonly isSyncingMetrics: boolean };

export const initialState: SyncState = { isSyncingActions: false, isSyncingMetrics: false };

/**
 * Each entry holds only the flag it changes, so ending one sync leaves the other running.
 */
const changes: Readonly<Record<string, Partial<SyncState>>> = {
  [ListActionType.START_ACTION_SYNC]: { isSyncingActions: true },
  [ListActionType.COMPLETE_ACTION_SYNC]: { isSyncingActions: false },
  [ActionType.START_METRIC_SYNC]: { isSyncingMetrics: true },
  [ActionType.END_METRIC_SYNC]: { isSyncingMetrics: false },
};

export function syncReducer(state = initialState, action: { type: string }): SyncState {
  const change = changes[action.type];
  // Unlisted action types return the same object, so nothing appears changed.
  return change ? { ...state, ...change } : state;
}

export const isSyncingMetricsSelector = (state: IAppState) => state.sync.isSyncingMetrics;
