import { createStore, type UnknownAction } from 'redux';
import { expect, test } from 'vitest';
import { SortByAtoZProvider, SortByOldestToNewestProvider } from '~/lists/providers';
import { currentSortPreferenceSelector } from '~/selectors/preferences';
import { reducers } from '~/start/reducers';
import { ActionType } from '~/state/actionTypes';
import type { IAppState } from '~/state/state';
import { syncPreferencesWithProfile } from './syncPreferencesWithProfile';

test("restores each profile's own order, except for the first profile, which gets the order last used", () => {
  const store = createStore((state: IAppState | undefined, action: UnknownAction): IAppState => {
    const next = reducers(state, action);
    if (action.type !== 'SELECT') return next;
    return { ...next, profiles: { profileWithMetadata: { selectedPersonID: `${action.who}`, profiles: [] } } };
  });
  const select = (who: string) => {
    store.dispatch({ type: 'SELECT', who });
    return currentSortPreferenceSelector(store.getState());
  };
  const sort = (provider: object, profileId: string) =>
    store.dispatch({ type: ActionType.ORGANIZATION_FEATURE_CHANGE, payload: { provider, profileId } });

  sort(SortByOldestToNewestProvider, 'ann');
  sort(SortByAtoZProvider, 'default');
  syncPreferencesWithProfile(store);
  expect(select('ann')).toBe('A_TO_Z');
  expect(select('bob')).toBe('NEWEST_TO_OLDEST');
  sort(SortByOldestToNewestProvider, 'bob');
  expect(select('ann')).toBe('A_TO_Z');
  expect(select('bob')).toBe('OLDEST_TO_NEWEST');
});
