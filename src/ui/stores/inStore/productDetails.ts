import { fieldsOf, stringOr } from '~/sdk/model/reading';

/** A product as its card shows it. The service formats all strings. Missing ones are empty. */
export type ProductDetails = {
  csin: string;
  title: string;
  buyPrice: string;
  listPrice: string;
  pricePerUnit: string;
  savingsInPercent: string;
  itemImageUrl: string;
  dealBadgeUrl: string;
  /** "IN_STOCK" or "OUT_OF_STOCK" */
  availability: string;
  aisle: string;
};

export function toProductDetails(product: unknown): ProductDetails {
  const prices = 'selectedOffer.prices';
  const perUnit = textAt(product, `${prices}.buyingPrice.valuePerUnit.displayString`);
  const unit = textAt(product, `${prices}.buyingPrice.valuePerUnit.unit.displayString`);
  return {
    csin: textAt(product, 'csin'),
    title: textAt(product, 'catalogInformation.title')
      .replace(/\r\n|\r|\n/g, '')
      .replace(/\s+/g, ' '),
    buyPrice: textAt(product, `${prices}.buyingPrice.value.displayString`),
    listPrice: textAt(product, `${prices}.basisPrice.value.displayString`),
    pricePerUnit: perUnit && `(${perUnit}/${unit})`,
    savingsInPercent: textAt(product, `${prices}.savings.percentage.displayString`),
    itemImageUrl: textAt(product, 'catalogInformation.imageList.0.url'),
    dealBadgeUrl: textAt(product, 'badgeList.0.imageList.0.url'),
    availability: textAt(product, 'selectedOffer.availability.status'),
    aisle: textAt(product, 'inStoreLocationList.0.customerFriendlyString').toUpperCase(),
  };
}

/** Returns the string at a dotted path, or an empty string if any part of the path is missing. */
const textAt = (record: unknown, path: string): string =>
  stringOr(
    path
      .split('.')
      .reduce<unknown>((value, key) => (Array.isArray(value) ? value[Number(key)] : fieldsOf(value)[key]), record),
    '',
  );
