/** Opens pages of the marketplace's site through the host. */
import type { ListItem } from '~/sdk/model/lists';
import { HOSTS } from '~/sdk/services/hosts';
import { getDomainUrl } from '~/sdk/services/stages';
import { EVENT } from '~/state/metrics/events';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { AppServices, AppThunk } from './thunk';

/** Shared lists are on the US site, for all marketplaces. */
export const SHARED_LIST_URL_PREFIX = `${HOSTS.US.production}/nsl/live/`;

const ALL_WISH_LISTS = '/vq/wishlist/ls/lol';
const WISH_LIST = '/vq/wishlist/ls/';
const SEARCH = '/s/?field-keywords=';

/** Encode item names and ids: an "&" in a name would start another query parameter. */
const encode = encodeURIComponent;

const open = ({ applicationContext }: AppServices, address: string): void =>
  applicationContext.getAppNavModule().navigateToUrl(address);

export const onGotoListRegistry = (): AppThunk => (_, __, services) => {
  services.metrics.startLogQuarn(EVENT.GO_TO_LIST_REGISTRY).recordSuccess();
  open(services, getDomainUrl(services) + ALL_WISH_LISTS);
};

/** Opens the page of all wish lists if there is no id. */
export const onGotoWishListPage =
  (listId?: string): AppThunk =>
  (_, __, services) => {
    services.metrics.startLogQuarn(EVENT.GO_TO_WISH_LIST_PAGE).recordSuccess();
    open(services, getDomainUrl(services) + (listId ? WISH_LIST + encode(listId) : ALL_WISH_LISTS));
  };

/** Searches the marketplace for the item. */
export const onClickShopOnCorvane =
  (item: ListItem, index: number): AppThunk =>
  (_, getState, services) => {
    services.metrics.startLogQuarn(EVENT.CLICK_SHOP_ON_CORVANE).addItemProperties(item, index).recordEvent();
    const inStore = getIsJ4InstoreModeEnabled(getState()) ? '&tovx_store=exit' : '';
    open(services, getDomainUrl(services) + SEARCH + encode(item.value) + inStore);
  };

export const onNavigateToCorvaneHomePage = (): AppThunk => (_, __, services) => open(services, getDomainUrl(services));

export const onGotoSharedListWebViewPage =
  (shareId: string): AppThunk =>
  (_, __, services) =>
    open(services, SHARED_LIST_URL_PREFIX + encode(shareId));
