import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { onKeyboardToggle } from '~/platform/keyboard';
import { getLocalizedConstants } from '~/resources/constants';
import type { IAppState } from '~/state/state';
import { availableStoresSelector, waitingForStoreListSelector } from '~/state/stores/store';
import { useServices } from '~/ui/kit/appStore';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { StoreSelectionList } from './StoreSelectionList';
import { storeStyles } from './storeStyles';

/** A page of its own: here the customer says near which stores they want to be notified. */
export function StoreSelectionPage() {
  const { applicationContext } = useServices();
  const isTyping = useKeyboardShown();
  // Whoever came by a failed search must find the way out, too: the host's tabs are hidden.
  const isFirstSearch = useSelector(isFirstSearchSelector);
  return (
    <View style={storeStyles().page}>
      <StoreSelectionList />
      {!isTyping && !isFirstSearch && (
        <View style={styles.done}>
          <BlockButton
            text={getLocalizedConstants().DONE.toUpperCase()}
            onPress={() => applicationContext.getAppNavModule().back()}
          />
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

/** The button's own margins are 20 at the sides and 10 below. */
const styles = StyleSheet.create({ done: { position: 'absolute', start: -10, end: -10, bottom: 20 } });
