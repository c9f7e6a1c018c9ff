import { fieldsOf, numberOr, readEach, stringOr } from '~/sdk/model/reading';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import type { RoleId } from '~/state/shopping/places';
import type { MarketplaceSite } from './marketplaceSite';
import { buildRenderableDiscountPercentOff, buildRenderablePrice } from './prices';

/** A product offered for a list item, with prices formatted for display. */
export type ProductRecommendation = {
  readonly title: string;
  readonly imageUrl: string;
  readonly csin: string;
  readonly offerListingId: string;
  readonly merchantId: string;
  /** The offer's CSRF token, required by the cart. */
  readonly uccToken: string;
  readonly buyingPrice?: string | undefined;
  readonly regularPrice?: string | undefined;
  readonly discountPercentOff?: string | undefined;
  /** The brand and store of the query. */
  readonly brandId: string;
  readonly storeId?: string | undefined;
  readonly csinQualityScore?: unknown;
  readonly iceRequestedId?: string | undefined;
};

export type ProductQuery = {
  /** The encrypted name of an item. */
  readonly keyword: string;
  readonly addressId?: string | undefined;
  /** Region id of the pickup store. */
  readonly storeId?: string | undefined;
  readonly brandId: string;
  readonly role: RoleId;
};

export const createRecommendationsService = (site: MarketplaceSite, getCsrfToken: () => string) => ({
  async getProductRecommendations(query: ProductQuery): Promise<readonly ProductRecommendation[]> {
    const { keyword, addressId, storeId, brandId, role } = query;
    const response = await site.fetchJson('KorrinHttpClient.getProductRecommendations', {
      method: 'POST',
      path: '/rodidireraz/sp/getProductRecommendations',
      body: { keyword, addressId, storeId, brandId, role: role.toLowerCase() },
      csrfToken: getCsrfToken(),
      attempts: 3,
      timeout: 10_000,
    });
    const list = isRecord(response) ? response.recommendations : response;
    if (!Array.isArray(list)) throw new Error('The response contains no recommendations');
    return readEach(list, (entry) => readRecommendation(entry, query));
  },
});

function readRecommendation(entry: unknown, { brandId, storeId }: ProductQuery): ProductRecommendation | undefined {
  const fields = fieldsOf(entry);
  if (!isString(fields.csin) || !isString(fields.offerListingId)) return undefined;
  const buyingPrice = numberOr(fields.buyingPrice, undefined);
  const regularPrice = numberOr(fields.regularPrice, undefined);
  const priceOf = (amount: number | undefined) =>
    buildRenderablePrice(stringOr(fields.currencyCode, ''), amount, stringOr(fields.pricingUom, undefined));
  return {
    title: stringOr(fields.title, ''),
    imageUrl: stringOr(fields.imageUrl, ''),
    csin: fields.csin,
    offerListingId: fields.offerListingId,
    merchantId: stringOr(fields.merchantId, ''),
    uccToken: stringOr(fields.uccToken, ''),
    buyingPrice: priceOf(buyingPrice),
    regularPrice: priceOf(regularPrice),
    discountPercentOff: buildRenderableDiscountPercentOff(buyingPrice, regularPrice),
    brandId,
    storeId,
    csinQualityScore: fields.csinQualityScore,
    iceRequestedId: stringOr(fields.iceRequestedId, undefined),
  };
}
