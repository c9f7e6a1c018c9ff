/** The page where an order is put together asks the app to lead the customer on. */
import type { AppThunk } from '~/actions/thunk';
import { fieldsOf, parseJson } from '~/sdk/model/reading';
import { isString } from '~/sdk/model/typeGuards';

const CART = '/cart/localmarket?clmBrandId=';

/** `address` is where the page stood that said it: it may have led to others by then, and those have no say here. */
export const handleOrderPageMessage =
  (message: string, address: string, siteUrl: string): AppThunk =>
  (dispatch) => {
    if (!address.startsWith(`${siteUrl}/`)) return;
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

/** JSON in the form of an address. Some pages encode it twice. */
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
