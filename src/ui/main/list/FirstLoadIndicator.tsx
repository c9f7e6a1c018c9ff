import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { isReadingListsSelector } from '~/sdk/state/activityQueue';
import { currentListItemsSelector } from '~/sdk/state/list';
import type { IAppState } from '~/state/state';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';

/** Shows progress during the first read of the list, while there are no items. Errors are shown elsewhere. */
export const FirstLoadIndicator = () =>
  useSelector(isFirstLoadSelector) && <ProgressIndicator viewStyle={styles.indicator} />;

const isFirstLoadSelector = (state: IAppState) =>
  state.list.lastRefresh === 0 && currentListItemsSelector(state).length === 0 && isReadingListsSelector(state);

const styles = StyleSheet.create({ indicator: { marginTop: 40 } });
