import type { CsinInfo, DealInfo, ItemType } from './lists';
import { numberOr, textOr } from './reading';
import { isNumber, isRecord, isText } from './shapes';

/** An item of a kind that we do not know is still an item with a name. */
export const readItemType = (value: unknown): ItemType => (value === 'CSIN' || value === 'DEAL' ? value : 'KEYWORD');

export const readCsinInfo = (value: unknown): CsinInfo | undefined =>
  isRecord(value) && isText(value.csin)
    ? { ...value, csin: value.csin, imageUrl: textOr(value.imageUrl, '') }
    : undefined;

export function readDealInfo(value: unknown): DealInfo | undefined {
  if (!isRecord(value) || !isText(value.corvaneDealId)) return undefined;
  const { expirationDate } = value;
  return {
    ...value,
    corvaneDealId: value.corvaneDealId,
    imageUrl: textOr(value.imageUrl, ''),
    brandName: textOr(value.brandName, ''),
    discountDescription: textOr(value.discountDescription, ''),
    minQuantity: numberOr(value.minQuantity, 1),
    expirationDate: isNumber(expirationDate) || isText(expirationDate) ? expirationDate : '',
    categoryHint: textOr(value.categoryHint, ''),
  };
}
