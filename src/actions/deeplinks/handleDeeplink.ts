/**
 * Handles the deep link with which the host opened the screen. It is untrusted: it may come from a message or a QR
 * code.
 */
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { addsItems, CTA_ACTION_TYPE, SCAN_CODE_ACTION_TYPE } from '~/selectors/deeplinks/eventNames';
import { extractParams, toText } from '~/state/deeplinks/appParams';
import {
  INGRESS_INTENT_TYPE,
  type IngressIntent,
  ingressIntent,
  type MarketingIngress,
  QVX_MARKETING_INGRESS_TYPE,
  updateQVXMarketingState,
} from '~/state/uiState';
import { handleAddToList, handleRecipeScanLink } from './itemLinks';
import { handleListIdLink } from './listLink';
import { handlePlaceIdLink } from './placeLink';
import { handleSharedListLink } from './sharedListLink';

/** `false` if the link's handler fetches the list items itself. */
export type DeepLinkResult = { readonly shouldFetchListItems: boolean };

const SHARE_ACTION_URL_PARAM = 'share-action';

/** A link can name a list, a store, items and more: handles only the first match below. Ignores disabled features. */
export const handleDeeplink =
  (url?: string | null, forceSync = false): AppThunk<Promise<DeepLinkResult>> =>
  async (dispatch, getState) => {
    const link = extractParams(url);
    const { action, source } = link;
    const [listId, placeId, shareId] = [link.listId, link.placeId, link.shareId].map(toText);
    const features = featureStore();
    const state = getState();
    const nothingFetched = { shouldFetchListItems: true };

    const intent = toText(link.ingressIntent);
    if (intent && isIngressIntent(intent)) dispatch(ingressIntent(intent));

    if (listId) return dispatch(handleListIdLink(listId, forceSync));
    if (action === SCAN_CODE_ACTION_TYPE.ADD_LIST_ITEM_FROM_RECIPE) {
      const isOffered = features.isAddToListScanFromRecipeEnabled(state) && addsItems(link);
      return isOffered ? dispatch(handleRecipeScanLink(link, forceSync)) : nothingFetched;
    }
    if (placeId) return dispatch(handlePlaceIdLink(placeId));
    if (shareId && features.isSharedListDeeplinkEnabledSelector(state)) {
      return dispatch(handleSharedListLink(shareId, forceSync));
    }
    if (action === CTA_ACTION_TYPE.ADD_LIST_ITEM) {
      const isOffered = features.isAddToListCTAEnabled(state) && addsItems(link);
      return isOffered ? dispatch(handleAddToList(link, forceSync)) : nothingFetched;
    }
    if (action === SHARE_ACTION_URL_PARAM && typeof source === 'string') dispatch(handleQVXMarketingLink(source));
    return nothingFetched;
  };

/**
 * Makes the header open the sharing sheet. `source` is "marketing", or also names where the message was:
 * "marketing-GW".
 */
export const handleQVXMarketingLink =
  (source: string): AppThunk =>
  (dispatch) => {
    const [keyword, ...rest] = source.split('-');
    const ingress = rest.join('-') || QVX_MARKETING_INGRESS_TYPE.GENERAL;
    if (keyword === 'marketing' && isMarketingIngress(ingress)) dispatch(updateQVXMarketingState(ingress));
  };

const isIngressIntent = (value: string): value is IngressIntent => Object.hasOwn(INGRESS_INTENT_TYPE, value);
const isMarketingIngress = (value: string): value is MarketingIngress =>
  Object.hasOwn(QVX_MARKETING_INGRESS_TYPE, value);
