/** Products in an item's menu, from the store chosen in the app, or in the last used shopping tab. */
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { setRemoteAndCachedOrbelLocationIdIfRequired } from '~/actions/shopping/tabs/openShoppingTab';
import { appShopSelector, tabShopSelector } from '~/selectors/shopping/shops';
import { isFetchIngressOrbelCompletedSelector, tabBrandSelector } from '~/state/shopping/shoppingTabs';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';
import type { SlotProps } from '~/ui/slots/slots';
import { Products } from './Products';

type Props = SlotProps['ShopTheKeywordView'];

export function RecommendationsView(props: Props) {
  const shop = useSelector(appShopSelector);
  return shop && <Products {...props} shop={shop} isShopReady />;
}

export function ShopTheKeywordView(props: Props) {
  const dispatch = useAppDispatch();
  const shop = useSelector(tabShopSelector);
  const brandId = shop?.brandId ?? '';
  const isShopReady = useSelector(isFetchIngressOrbelCompletedSelector);
  // A brand that no longer serves the customer has no tab. Don't switch back to its old location.
  const hasTab = useSelector((state: IAppState) => tabBrandSelector(state, brandId) !== undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies(shop): a new location must be sent, too
  useEffect(() => {
    if (isShopReady && hasTab) dispatch(setRemoteAndCachedOrbelLocationIdIfRequired(brandId));
  }, [dispatch, brandId, isShopReady, hasTab, shop]);
  return shop && <Products {...props} shop={shop} isShopReady={isShopReady} />;
}
