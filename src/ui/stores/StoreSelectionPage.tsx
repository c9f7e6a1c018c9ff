import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { onKeyboardToggle } from '~/platform/keyboard';
import { getLocalizedConstants } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import { availableStoresSelector, waitingForStoreListSelector } from '~/state/stores/store';
import { useServices } from '~/ui/kit/appStore';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { ignoreDoubleTaps } from '~/ui/kit/doubleTap';
import { useSingleTap } from '~/ui/kit/useSingleTap';
import { StoreSelectionList } from './StoreSelectionList';
import { storeStyles } from './storeStyles';

/** The page on which the customer chooses the stores that send notifications when they are near. */
export function StoreSelectionPage() {
  const { applicationContext } = useServices();
  const close = useSingleTap(() => applicationContext.getAppNavModule().back());
  const isTyping = useKeyboardShown();
  // After a failed search, keep the button: the host's tabs are hidden, so it is the only way back.
  const isFirstSearch = useSelector(isFirstSearchSelector);
  return (
    <View style={storeStyles().page} {...ignoreDoubleTaps}>
      <StoreSelectionList />
      {!isTyping && !isFirstSearch && (
        <View style={styles.done}>
          <BlockButton text={getLocalizedConstants().DONE.toUpperCase()} onPress={close} />
        </View>
      )}
    </View>
  );
}

const isFirstSearchSelector = (state: IAppState) =>
  waitingForStoreListSelector(state) && !availableStoresSelector(state);

function useKeyboardShown() {
  const [isShown, setIsShown] = useState(false);
  useEffect(() => onKeyboardToggle(setIsShown), []);
  return isShown;
}

/** Compensates for the margins of `BlockButton`: 20 at the sides and 10 below. */
const styles = StyleSheet.create({
  done: { position: 'absolute', start: -10, end: -10, bottom: 20, pointerEvents: 'box-none' },
});
