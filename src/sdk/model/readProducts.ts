import type { CsinInfo, DealInfo, ItemType } from './lists';
import { numberOr, stringOr } from './reading';
import { isNumber, isRecord, isString } from './typeGuards';

/** Treats an unknown type as a keyword: such an item still has a name. */
export const readItemType = (value: unknown): ItemType => (value === 'CSIN' || value === 'DEAL' ? value : 'KEYWORD');

export const readCsinInfo = (value: unknown): CsinInfo | undefined =>
  isRecord(value) && isString(value.csin)
    ? { ...value, csin: value.csin, imageUrl: stringOr(value.imageUrl, '') }
    : undefined;

export function readDealInfo(value: unknown): DealInfo | undefined {
  if (!isRecord(value) || !isString(value.corvaneDealId)) return undefined;
  const { expirationDate } = value;
  return {
    ...value,
    corvaneDealId: value.corvaneDealId,
    imageUrl: stringOr(value.imageUrl, ''),
    brandName: stringOr(value.brandName, ''),
    discountDescription: stringOr(value.discountDescription, ''),
    minQuantity: numberOr(value.minQuantity, 1),
    expirationDate: isNumber(expirationDate) || isString(expirationDate) ? expirationDate : '',
    categoryHint: stringOr(value.categoryHint, ''),
  };
}
