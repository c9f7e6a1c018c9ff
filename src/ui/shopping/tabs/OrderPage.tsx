import { useCallback, useEffect, useState } from 'react';
import { Pressable, View } from 'react-native';
import { useSelector } from 'react-redux';
import { handleOrderPageMessage } from '~/actions/shopping/tabs/orderPageMessages';
import { WebPage } from '~/platform/WebPage';
import { themed } from '~/resources/themed';
import { getAllowedOrigins } from '~/sdk/services/hosts';
import { isOnlineSelector } from '~/sdk/state/network';
import { areListsSentSelector, orderedItemsSelector, tabOrderPageSelector } from '~/selectors/shopping/orderPage';
import type { ShoppingTabProps } from '~/state/shopping/shoppingTabs';
import type { IAppState } from '~/state/state';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { Text } from '~/ui/kit/text/Text';
import { useShoppingTexts } from '../useShoppingTexts';

type Props = { tab: ShoppingTabProps; onPressPlaceholder: () => void };

/** The marketplace's page where the order for the list is put together. */
export function OrderPage({ tab: { tabId, corvaneBaseUrl: siteUrl }, onPressPlaceholder }: Props) {
  const dispatch = useAppDispatch();
  const time = useLastListChange();
  const uri = useSelector((state: IAppState) => tabOrderPageSelector(state, tabId, { siteUrl, time }));
  const onMessage = useCallback(
    (text: string, address: string) => void dispatch(handleOrderPageMessage(text, address, siteUrl)),
    [dispatch, siteUrl],
  );
  if (!uri) return <NoSelectionPlaceHolder onPress={onPressPlaceholder} />;
  return (
    <WebPage
      source={{ uri }}
      originWhitelist={getAllowedOrigins(siteUrl)}
      onMessage={onMessage}
      placeholder={
        <View style={styles().fill}>
          <PlatformProgressIndicator size={{ android: 'Small', ios: 'large' }} />
        </View>
      }
    />
  );
}

const NoSelectionPlaceHolder = ({ onPress }: { onPress: () => void }) => (
  <Pressable style={styles().fill} accessibilityRole="button" onPress={onPress}>
    <Text style={styles().text}>{useShoppingTexts().tabCxNoSelectionPlaceholder}</Text>
  </Pressable>
);

/** In milliseconds. Several changes often come together, and their way to the service begins a little later. */
const RELOAD_DELAY_MS = 300;

/**
 * When the items were last others than before. The page loads anew for it, and loses what the customer was doing there: so
 * it waits until the service knows of all changes, and what says nothing new does not count. A page that came too early for
 * that, or could not load for want of a connection, gets another try.
 */
function useLastListChange(): number {
  const { clock, timers } = useServices();
  const items = useSelector(orderedItemsSelector);
  const areListsSent = useSelector(areListsSentSelector);
  const canLoad = useSelector(isOnlineSelector) && areListsSent;
  const [last, setLast] = useState(() => ({ items: canLoad ? items : undefined, time: clock.now() }));
  const isOutdated = canLoad && items !== last.items;
  useEffect(() => {
    if (!isOutdated) return;
    const timer = timers.set(() => setLast({ items, time: clock.now() }), RELOAD_DELAY_MS);
    return () => timers.clear(timer);
  }, [clock, timers, items, isOutdated]);
  return last.time;
}

const styles = themed((theme) => ({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 40 },
  text: { color: theme.secondaryTextColor, fontSize: 16, lineHeight: 20, textAlign: 'center' },
}));
