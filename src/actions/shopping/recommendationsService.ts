import { fieldsOf, numberOr, readEach, stringOr } from '~/sdk/model/reading';
import { isRecord, isString } from '~/sdk/model/typeGuards';
import type { RoleId } from '~/state/shopping/places';
import type { MarketplaceSite } from './marketplaceSite';
import { buildRenderableDiscountPercentOff, buildRenderablePrice } from './prices';

/** A product for an item of the list, as it is shown. */
export type ProductRecommendation = {
  readonly title: string;
  readonly imageUrl: string;
  readonly csin: string;
  readonly offerListingId: string;
  readonly merchantId: string;
  /** Goes with the offer into the cart. */
  readonly uccToken: string;
  readonly buyingPrice?: string | undefined;
  readonly regularPrice?: string | undefined;
  readonly discountPercentOff?: string | undefined;
  /** Where it was asked for. */
  readonly brandId: string;
  readonly storeId?: string | undefined;
  readonly csinQualityScore?: unknown;
  readonly iceRequestedId?: string | undefined;
};

export type ProductQuery = {
  /** The encrypted name of an item. */
  readonly keyword: string;
  readonly addressId?: string | undefined;
  /** The region id of a pickup store. */
  readonly storeId?: string | undefined;
  readonly brandId: string;
  readonly role: RoleId;
};

export type RecommendationsService = ReturnType<typeof createRecommendationsService>;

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
    if (!Array.isArray(list)) throw new Error('The service answered without recommendations');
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
