import { cartTexts } from '~/resources/shopping/cartTexts';
import type { SdkTools } from '~/sdk/config/tools';
import { fieldsOf, numberOr, readEach, stringOr } from '~/sdk/model/reading';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import type { MarketplaceSite } from '../marketplaceSite';

export type CartOrder = {
  readonly clientID: string;
  /** The offer's own token, not the customer's. */
  readonly csrfToken: string;
  readonly csin: string;
  readonly offerListingId: string;
  readonly quantity: number;
  readonly brandId: string;
  readonly storeId?: string | undefined;
  /** For products sold by weight. */
  readonly amountInUom?: unknown;
  /** The search that led to the product. */
  readonly queryLogInfoParams?: Readonly<Record<string, unknown>>;
  readonly additionalParams: Readonly<Record<string, string>>;
};

/** In words for the customer. */
export type CartError = {
  readonly errorType: string;
  readonly errorTitle: string;
  readonly errorMessage: string;
  readonly resolutionText: string;
  /** Path of the page on the marketplace's site where the customer can resolve the problem. */
  readonly resolutionPath?: string | undefined;
};

export type CartResult = {
  /** `undefined` if the product is in the cart. */
  readonly error?: CartError | undefined;
  /** Quantity of the ordered product. Can be set for a rejected order, too. */
  readonly amountInCart?: number | undefined;
  /** In milliseconds. */
  readonly latency: number;
};

export type AddToCartService = ReturnType<typeof createAddToCartService>;

/** Adds products to the marketplace's grocery cart. */
export const createAddToCartService = (site: MarketplaceSite, { clock, modules }: SdkTools) => ({
  /** Never rejects: the result contains the error. */
  async addToCart(order: CartOrder): Promise<CartResult> {
    const start = clock.now();
    const texts = cartTexts(modules.getLocalizationModuleService().currentLocale);
    const genericError: CartError = {
      errorType: 'UNKNOWN',
      errorTitle: texts.genericErrorTitle,
      errorMessage: texts.genericErrorMessage,
      resolutionText: texts.genericErrorResolutionText,
    };
    const response = await site.order({ ...order, clientResponseType: 'json' }).catch(() => undefined);
    const latency = clock.now() - start;
    const { addSuccessful, clientResponseModel, errorInformation } = fieldsOf(response);
    if (!isRecord(clientResponseModel)) return { error: genericError, latency };
    return {
      error: addSuccessful === true ? undefined : readError(errorInformation, genericError),
      amountInCart: readEach(clientResponseModel.items, amountOf(order.csin))[0],
      latency,
    };
  },
});

const amountOf = (csin: string) => (line: unknown) => {
  const { CSIN, amountInCart } = fieldsOf(line);
  return CSIN === csin ? numberOr(amountInCart, undefined) : undefined;
};

function readError(value: unknown, genericError: CartError): CartError {
  const { errorType, errorTitle, errorMessage, resolutionText, resolutionUrl } = fieldsOf(value);
  if (!isString(errorMessage)) return genericError;
  return {
    errorType: stringOr(errorType, genericError.errorType),
    errorTitle: stringOr(errorTitle, genericError.errorTitle),
    errorMessage,
    resolutionText: stringOr(resolutionText, genericError.resolutionText),
    // Accept only paths: anything else would lead to another site.
    resolutionPath: isString(resolutionUrl) && resolutionUrl.startsWith('/') ? resolutionUrl : undefined,
  };
}
