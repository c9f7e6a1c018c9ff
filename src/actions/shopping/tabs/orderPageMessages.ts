/** Messages of the order page, which ask the app to open another page. */
import type { AppThunk } from '~/actions/thunk';
import { isAllowedUrl } from '~/platform/allowedOrigins';
import { fieldsOf, parseJson } from '~/sdk/model/reading';
import { isString } from '~/sdk/model/typeGuards';
import { getAllowedOrigins } from '~/sdk/services/hosts';

const CART = '/cart/localmarket?clmBrandId=';

/** Accepts messages from all pages that the order page may open. `senderUrl` is the URL of the sender. */
export const handleOrderPageMessage =
  (message: string, senderUrl: string, siteUrl: string): AppThunk =>
  (dispatch) => {
    if (!isAllowedUrl(senderUrl, getAllowedOrigins(siteUrl))) return;
    const { type, brandId, url } = readMessage(message);
    if (type === 'redirectToCartPage' && isString(brandId)) {
      dispatch(navigateTo(siteUrl + CART + encodeURIComponent(brandId), type));
    } else if (type === 'redirectToUrl' && isString(url) && /^https?:\/\//i.test(url)) dispatch(navigateTo(url, type));
  };

const navigateTo =
  (address: string, type: string): AppThunk =>
  (_, __, { applicationContext, kova }) => {
    const counter = kova.start(`TabCx.ShoppingTab.${type}`);
    try {
      applicationContext.getAppNavModule().navigateToUrl(address);
      counter.recordStatus(true);
    } catch {
      counter.recordStatus(false);
    }
  };

/** Reads URL-encoded JSON. Some pages encode it twice. */
function readMessage(message: string) {
  const text = decode(message);
  return fieldsOf(parseJson(text) ?? parseJson(decode(text)));
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return '';
  }
}
