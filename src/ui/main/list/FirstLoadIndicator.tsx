import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { isReadingListsSelector } from '~/sdk/state/activityQueue';
import { currentListItemsSelector } from '~/sdk/state/list';
import type { IAppState } from '~/state/state';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';

/** Says that the first list is on its way, while there is nothing else to show. Why it does not come, others tell. */
export const FirstLoadIndicator = () =>
  useSelector(isFirstLoadSelector) && <ProgressIndicator viewStyle={styles.indicator} />;

const isFirstLoadSelector = (state: IAppState) =>
  state.list.lastRefresh === 0 && currentListItemsSelector(state).length === 0 && isReadingListsSelector(state);

const styles = StyleSheet.create({ indicator: { marginTop: 40 } });
