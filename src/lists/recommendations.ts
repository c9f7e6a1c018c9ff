/** The location of an item in the store and its deal, from the products that the service recommends for it. */
import { getLocalizedConstants } from '~/resources/constants';
import { BadgeType } from '~/sdk/model/enumerations';
import type { ListItem } from '~/sdk/model/lists';
import { isProductRecommendationsMetadata, type ProductRecommendationsMetadata } from '~/sdk/model/metadata';
import { fieldsOf, stringOr } from '~/sdk/model/reading';

type Products = NonNullable<ProductRecommendationsMetadata['productRecommendationList']>;

export type RecommendationFields = {
  /**
   * The products of the item's first recommendations entry. Those of further entries are found by
   * brand below.
   */
  readonly productRecommendationList?: Products;
  /** One or two locations in the store. Empty if unknown. */
  readonly formattedLocation?: string;
  readonly mainDealBadgeUrl?: string;
  /** By brand id. */
  readonly allBrandRecommendationDetails?: {
    /**
     * Has no key for an entry without a brand id or products. If a brand occurs twice, its later
     * entry wins.
     */
    readonly productRecommendationMap: Readonly<Record<string, Products>>;
    readonly processFormattedLocationMap: Readonly<Record<string, string>>;
  };
};

const MAX_LOCATIONS = 2;
const MAX_PRODUCTS_WITH_BADGE = 3;

/** Separates two locations, as in "AISLE 5 or AISLE 7". */
export const locationSeparator = () => ` ${getLocalizedConstants().OR} `;

/**
 * Takes the item's own products, location and badge from the first entry, then repeats products
 * and location for each brand. Without products it returns an empty object, so that spreading it
 * into a display item adds nothing.
 */
export function recommendationFieldsOf(item: ListItem, separator: string): RecommendationFields {
  const entries = item.listItemMetadata?.filter(isProductRecommendationsMetadata) ?? [];
  const products = entries[0]?.productRecommendationList ?? [];
  if (products.length === 0) return {};
  // `dealBadgeUrl` returns an empty string for a product without a deal, which `find(Boolean)`
  // passes over. A deal on the fourth product isn't considered.
  const badge = products.slice(0, MAX_PRODUCTS_WITH_BADGE).map(dealBadgeUrl).find(Boolean);
  // Returning an empty array from `flatMap` drops the entry, so this filters and maps in one step.
  const brandEntries = entries.flatMap(({ brandId, productRecommendationList: list }) =>
    brandId && list?.length ? [[brandId, list] as const] : [],
  );
  return {
    productRecommendationList: products,
    formattedLocation: formatLocationText(products, separator),
    ...(badge ? { mainDealBadgeUrl: badge } : {}),
    allBrandRecommendationDetails: {
      productRecommendationMap: Object.fromEntries(brandEntries),
      processFormattedLocationMap: Object.fromEntries(
        brandEntries.map(([brandId, list]) => [brandId, formatLocationText(list, separator)]),
      ),
    },
  };
}

/** Returns the item's locations in the store. Those in the brand's own stores take precedence. */
export const getLocations = (
  { formattedLocation, allBrandRecommendationDetails }: RecommendationFields,
  brandId = '',
): string | undefined => allBrandRecommendationDetails?.processFormattedLocationMap[brandId] || formattedLocation;

/**
 * Removes blanks and duplicates before cutting to two. In the other order, "AISLE 5", "AISLE 5",
 * "AISLE 7" would give "AISLE 5" alone.
 */
export const formatLocationText = (products: Products, separator: string): string =>
  [...new Set(products.map(locationOf).filter(Boolean))].slice(0, MAX_LOCATIONS).join(separator);

/**
 * Reads the first location of a product. An empty location list gives an empty string, which
 * `formatLocationText` filters out.
 */
const locationOf = (product: unknown): string =>
  stringOr(fieldsOf(asArray(fieldsOf(product).inStoreLocationList)[0]).customerFriendlyString, '');

/**
 * Looks at the first image of each deal badge and returns the first address that isn't empty, so a
 * deal badge without an image doesn't hide a later one.
 */
function dealBadgeUrl(product: unknown): string {
  const badges = asArray(fieldsOf(product).badgeList).map(fieldsOf);
  const urls = badges
    .filter(({ type }) => type === BadgeType.SOLVO_DEAL)
    .map(({ imageList }) => stringOr(fieldsOf(asArray(imageList)[0]).url, ''));
  return urls.find(Boolean) ?? '';
}

/**
 * Turns a missing value or one of another type into an empty array, so that callers can index and
 * map it without checks.
 */
const asArray = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);
