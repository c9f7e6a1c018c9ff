import { fieldsOf, numberOr, readEach, textOr } from '~/sdk/model/reading';
import { isRecord, isText } from '~/sdk/model/shapes';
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

export type ProductQuestion = {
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
  async getProductRecommendations(question: ProductQuestion): Promise<readonly ProductRecommendation[]> {
    const { keyword, addressId, storeId, brandId, role } = question;
    const answer = await site.ask('KorrinHttpClient.getProductRecommendations', {
      method: 'POST',
      path: '/rodidireraz/sp/getProductRecommendations',
      body: { keyword, addressId, storeId, brandId, role: role.toLowerCase() },
      csrfToken: getCsrfToken(),
      attempts: 3,
      timeout: 10_000,
    });
    const list = isRecord(answer) ? answer.recommendations : answer;
    if (!Array.isArray(list)) throw new Error('The service answered without recommendations');
    return readEach(list, (entry) => readRecommendation(entry, question));
  },
});

function readRecommendation(entry: unknown, { brandId, storeId }: ProductQuestion): ProductRecommendation | undefined {
  const fields = fieldsOf(entry);
  if (!isText(fields.csin) || !isText(fields.offerListingId)) return undefined;
  const buyingPrice = numberOr(fields.buyingPrice, undefined);
  const regularPrice = numberOr(fields.regularPrice, undefined);
  const priceOf = (amount: number | undefined) =>
    buildRenderablePrice(textOr(fields.currencyCode, ''), amount, textOr(fields.pricingUom, undefined));
  return {
    title: textOr(fields.title, ''),
    imageUrl: textOr(fields.imageUrl, ''),
    csin: fields.csin,
    offerListingId: fields.offerListingId,
    merchantId: textOr(fields.merchantId, ''),
    uccToken: textOr(fields.uccToken, ''),
    buyingPrice: priceOf(buyingPrice),
    regularPrice: priceOf(regularPrice),
    discountPercentOff: buildRenderableDiscountPercentOff(buyingPrice, regularPrice),
    brandId,
    storeId,
    csinQualityScore: fields.csinQualityScore,
    iceRequestedId: textOr(fields.iceRequestedId, undefined),
  };
}
