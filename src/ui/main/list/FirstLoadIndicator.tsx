import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { isReadingListsSelector } from '~/sdk/state/activityQueue';
import { currentListItemsSelector, currentListSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';
import type { IAppState } from '~/state/state';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';

/** Shows progress until the items of the list have been read for the first time. Errors are shown elsewhere. */
export const FirstLoadIndicator = () =>
  useSelector(isFirstLoadSelector) && <ProgressIndicator viewStyle={styles.indicator} />;

function isFirstLoadSelector(state: IAppState): boolean {
  // Also between two tries: the poller repeats a failed read.
  if (currentListSelector(state)?.isHeaderOnly) return isOnlineSelector(state);
  return state.list.lastRefresh === 0 && currentListItemsSelector(state).length === 0 && isReadingListsSelector(state);
}

const styles = StyleSheet.create({ indicator: { marginTop: 40 } });
