import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { isListRefreshedSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';
import type { IAppState } from '~/state/state';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';

/** Shows progress until the items of the list have been read for the first time. Errors are shown elsewhere. */
export const FirstLoadIndicator = () =>
  useSelector(isFirstLoadSelector) && <ProgressIndicator viewStyle={styles.indicator} />;

/** Also `true` between two reads: the poller repeats a failed one. */
const isFirstLoadSelector = (state: IAppState): boolean => isOnlineSelector(state) && !isListRefreshedSelector(state);

const styles = StyleSheet.create({ indicator: { marginVertical: 40 } });
