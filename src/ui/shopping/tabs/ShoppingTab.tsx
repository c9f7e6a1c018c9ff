import { type ComponentType, memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { openShoppingTab } from '~/actions/shopping/tabs/openShoppingTab';
import { isInStoreSortingEnabledSelector } from '~/selectors/organization';
import { humanReadableLocationSelector } from '~/selectors/shopping/tabPlace';
import { storeShoppingPreferenceSelector } from '~/state/shopping/onlineShoppingRoot';
import { shoppingTabSelector } from '~/state/shopping/shoppingTabs';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';
import { OrderPage } from './OrderPage';
import { ShoppingModeSelector } from './ShoppingModeSelector';
import { useOpenStoreSelectorBottomSheet } from './useOpenStoreSelectorBottomSheet';

type Props = {
  tabId: string;
  isActive: boolean;
  /** Renders the current list. `ListOrg` is the bar above it, which shows how the list is organized. */
  ListComponent: ComponentType;
  ListOrg: ComponentType;
  /** Aligns the top row with the list. */
  paddingHorizontal: number;
};

/** The tab of one brand: its shopping mode and location, above the in-store list or the order page. */
export const ShoppingTab = memo(function ShoppingTab({ tabId, isActive, ListComponent, ListOrg, ...row }: Props) {
  const dispatch = useAppDispatch();
  const tab = useSelector((state: IAppState) => shoppingTabSelector(state, tabId));
  const mode = useSelector((state: IAppState) => storeShoppingPreferenceSelector(state, tabId)?.shoppingMode);
  const addressText = useSelector((state: IAppState) => humanReadableLocationSelector(state, tabId)) ?? '';
  const isListOrgEnabled = useSelector(isInStoreSortingEnabledSelector);
  const onPressBanner = useOpenStoreSelectorBottomSheet(tabId);
  const [hasBeenActive, setHasBeenActive] = useState(isActive);
  if (isActive && !hasBeenActive) setHasBeenActive(true);
  useEffect(() => {
    if (isActive) dispatch(openShoppingTab(tabId));
  }, [dispatch, tabId, isActive]);

  if (!tab) return null;
  return (
    <View style={styles.tab}>
      <ShoppingModeSelector
        brand={tab.bannerSection.brand}
        shoppingMode={mode ?? 'InStore'}
        addressText={addressText}
        onPressBanner={onPressBanner}
        {...row}
      />
      {hasBeenActive && (mode === 'Delivery' || mode === 'Pickup') && (
        <OrderPage tab={tab} onPressPlaceholder={onPressBanner} />
      )}
      {hasBeenActive && mode === 'InStore' && (
        <>
          {isListOrgEnabled && <ListOrg />}
          <ListComponent />
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({ tab: { flex: 1 } });
