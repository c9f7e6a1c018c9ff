import { cartTexts } from '~/resources/shopping/cartTexts';
import type { SdkTools } from '~/sdk/config/tools';
import { fieldsOf, numberOr, readEach, stringOr } from '~/sdk/model/reading';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import type { MarketplaceSite } from '../marketplaceSite';

export type CartOrder = {
  readonly clientID: string;
  /** Belongs to the offer. */
  readonly csrfToken: string;
  readonly csin: string;
  readonly offerListingId: string;
  readonly quantity: number;
  readonly brandId: string;
  readonly storeId?: string | undefined;
  /** Of goods sold by weight. */
  readonly amountInUom?: unknown;
  /** What the customer had searched for. */
  readonly queryLogInfoParams?: Readonly<Record<string, unknown>>;
  readonly additionalParams: Readonly<Record<string, string>>;
};

/** For the customer. */
export type CartError = {
  readonly errorType: string;
  readonly errorTitle: string;
  readonly errorMessage: string;
  readonly resolutionText: string;
  /** Where on the marketplace's site the customer can do something about it. */
  readonly resolutionPath?: string | undefined;
};

export type CartResult = {
  /** Missing when the product is in the cart. */
  readonly error?: CartError | undefined;
  /** Of the product that was ordered; also a refusal may tell it. */
  readonly amountInCart?: number | undefined;
  /** In milliseconds. */
  readonly latency: number;
};

export type AddToCartService = ReturnType<typeof createAddToCartService>;

/** The grocery cart of the marketplace. */
export const createAddToCartService = (site: MarketplaceSite, { clock, modules }: SdkTools) => ({
  /** Never fails: what goes wrong is told in the answer. */
  async addToCart(order: CartOrder): Promise<CartResult> {
    const start = clock.now();
    const texts = cartTexts(modules.getLocalizationModuleService().currentLocale);
    const failure: CartError = {
      errorType: 'UNKNOWN',
      errorTitle: texts.genericErrorTitle,
      errorMessage: texts.genericErrorMessage,
      resolutionText: texts.genericErrorResolutionText,
    };
    const response = await site.order({ ...order, clientResponseType: 'json' }).catch(() => undefined);
    const latency = clock.now() - start;
    const { addSuccessful, clientResponseModel, errorInformation } = fieldsOf(response);
    if (!isRecord(clientResponseModel)) return { error: failure, latency };
    return {
      error: addSuccessful === true ? undefined : readError(errorInformation, failure),
      amountInCart: readEach(clientResponseModel.items, amountOf(order.csin))[0],
      latency,
    };
  },
});

const amountOf = (csin: string) => (line: unknown) => {
  const { CSIN, amountInCart } = fieldsOf(line);
  return CSIN === csin ? numberOr(amountInCart, undefined) : undefined;
};

function readError(value: unknown, failure: CartError): CartError {
  const { errorType, errorTitle, errorMessage, resolutionText, resolutionUrl } = fieldsOf(value);
  if (!isString(errorMessage)) return failure;
  return {
    errorType: stringOr(errorType, failure.errorType),
    errorTitle: stringOr(errorTitle, failure.errorTitle),
    errorMessage,
    resolutionText: stringOr(resolutionText, failure.resolutionText),
    // Anything but a path would lead to another site.
    resolutionPath: isString(resolutionUrl) && resolutionUrl.startsWith('/') ? resolutionUrl : undefined,
  };
}
