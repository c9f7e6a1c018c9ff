import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { themed } from '~/resources/themed';
import { isOnlineSelector } from '~/sdk/state/network';
import { isCurrentListSharedSelector } from '~/selectors/currentList';
import {
  bannerTextSelector,
  isStatusAwareSelector,
  linkTextSelector,
  type StoreLinkKind,
  shoppingModeSelector,
  shoppingModeText,
  storeLinkKindSelector,
} from '~/selectors/shopping/storeLink';
import type { IAppState } from '~/state/state';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { useSingleTap } from '~/ui/kit/useSingleTap';
import { DefaultStoreSelectionLink } from '~/ui/stores/DefaultStoreSelectionLink';
import { ShopYourListBanner } from '../banner/ShopYourListBanner';
import { ShopYourListBannerV2 } from '../banner/ShopYourListBannerV2';
import { refreshStoreLink, startStoreLink } from './startStoreLink';
import { onClickLinkText, onPressShopYourListButton } from './storeLinkActions';

/** `paddingHorizontal` aligns the link with the list. */
type Props = { paddingHorizontal: number };

/** Shows above the list where the customer shops, and opens the store selector. */
export function StoreSelectionLink({ paddingHorizontal }: Props) {
  const kind = useSelector(storeLinkKindSelector);
  const isTablet = useServices().applicationContext.getPlatformHelper().isTabletPlatform();
  // The bar is designed for phones only.
  return kind && !(kind === 'bar' && isTablet) ? <Link {...{ kind, paddingHorizontal }} /> : null;
}

function Link({ kind, paddingHorizontal }: Props & { kind: StoreLinkKind }) {
  const isShared = useSelector(isCurrentListSharedSelector);
  useStoreLinkRefresh();
  // Another customer's list has no shopping mode.
  if (isShared) return null;
  return (
    <View style={[styles().link, { paddingHorizontal }]}>
      <Content kind={kind} />
    </View>
  );
}

function Content({ kind }: { kind: StoreLinkKind }) {
  const dispatch = useAppDispatch();
  const linkText = useSelector(linkTextSelector);
  const bannerText = useSelector(bannerTextSelector);
  const mode = useSelector(shoppingModeSelector);
  const isStatusAware = useSelector(isStatusAwareSelector);
  const isV2 = useSelector((state: IAppState) => featureStore().isStatusAwareStoreSelectorV2Enabled(state));
  const press = useSingleTap(() => dispatch(onPressShopYourListButton()));
  if (kind === 'line') return <DefaultStoreSelectionLink linkText={linkText} onOpenUpStoreSelector={press} />;
  if (!isStatusAware) return <ShopYourListBanner linkText={linkText} onOpenUpStoreSelector={press} />;
  return (
    <ShopYourListBannerV2
      shoppingMode={shoppingModeText(mode)}
      bannerText={bannerText}
      linkText={linkText}
      isDefault={mode === undefined}
      isInStore={mode === 'InStore'}
      isGoBackToShoppingOptions={isV2 && mode === 'InStore'}
      onPressLinkText={() => dispatch(onClickLinkText())}
      onPressShopYourListButton={press}
    />
  );
}

/** Refreshes the customer's location on mount and when the device comes back online. */
function useStoreLinkRefresh() {
  const dispatch = useAppDispatch();
  const isOnline = useSelector(isOnlineSelector);
  const wasOnline = useRef(isOnline);
  useEffect(() => dispatch(startStoreLink()), [dispatch]);
  useEffect(() => {
    if (isOnline && !wasOnline.current) dispatch(refreshStoreLink());
    wasOnline.current = isOnline;
  }, [isOnline, dispatch]);
}

const styles = themed((theme) => ({ link: { borderTopWidth: 1, borderTopColor: theme.borderColor } }));
