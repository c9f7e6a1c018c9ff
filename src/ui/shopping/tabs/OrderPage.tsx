import { useCallback, useEffect, useState } from 'react';
import { Pressable, View } from 'react-native';
import { useSelector } from 'react-redux';
import { handleOrderPageMessage } from '~/actions/shopping/tabs/orderPageMessages';
import { WebPage } from '~/platform/WebPage';
import { themed } from '~/resources/themed';
import { getAllowedOrigins } from '~/sdk/services/hosts';
import { currentListIdSelector } from '~/sdk/state/list';
import { isOnlineSelector } from '~/sdk/state/network';
import { areListsSentSelector, orderedItemsSelector, tabOrderPageSelector } from '~/selectors/shopping/orderPage';
import type { ShoppingTabProps } from '~/state/shopping/shoppingTabs';
import type { IAppState } from '~/state/state';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { PlatformProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { Text } from '~/ui/kit/text/Text';
import { useShoppingTexts } from '../useShoppingTexts';

type Props = { tab: ShoppingTabProps; onPressPlaceholder: () => void };

/** The marketplace's web page for ordering the items of the list. */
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

/** Groups quick changes into one reload. Also covers the moment before a new change counts as pending. */
const RELOAD_DELAY_MS = 300;

/**
 * Returns the time of the last change to the items, which is part of the page's URL: a new time reloads the page, and
 * the customer loses what they were doing there. So the time changes only if the items did, and only once all changes
 * have been sent. A page that was loaded offline or before that is reloaded, too.
 *
 * Another list changes the URL itself. Take its items and the new time at once: otherwise the page would load twice.
 */
function useLastListChange(): number {
  const { clock, timers } = useServices();
  const items = useSelector(orderedItemsSelector);
  const areListsSent = useSelector(areListsSentSelector);
  const canLoad = useSelector(isOnlineSelector) && areListsSent;
  const listId = useSelector(currentListIdSelector);
  const startWithList = () => ({ listId, items: canLoad ? items : undefined, time: clock.now() });
  const [last, setLast] = useState(startWithList);
  if (listId !== last.listId) setLast(startWithList());
  const isOutdated = canLoad && items !== last.items;
  useEffect(() => {
    if (!isOutdated) return;
    const timer = timers.set(() => setLast({ listId, items, time: clock.now() }), RELOAD_DELAY_MS);
    return () => timers.clear(timer);
  }, [clock, timers, listId, items, isOutdated]);
  return last.time;
}

const styles = themed((theme) => ({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 40 },
  text: { color: theme.secondaryTextColor, fontSize: 16, lineHeight: 20, textAlign: 'center' },
}));
