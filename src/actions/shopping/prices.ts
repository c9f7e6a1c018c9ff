/** Formats prices for the product cards. */

const symbols = new Map(
  Object.entries({ USD: '$', EUR: '€', GBP: '£', CAD: '$', MXN: '$', AUD: '$', INR: '₹', JPY: '¥' }),
);
const abbreviations = new Map(Object.entries({ KILOGRAM: 'kg', GRAM: 'g', POUND: 'lb' }));
const withCents = ['USD', 'EUR'];

/** Such as "$2.00/lb". `undefined` for 0: the price is missing. */
export function buildRenderablePrice(currencyCode: string, amount?: number, pricingUnit?: string): string | undefined {
  if (!amount) return undefined;
  const number = withCents.includes(currencyCode) ? amount.toFixed(2) : String(amount);
  const unit =
    pricingUnit && pricingUnit !== 'UNIT' ? `/${abbreviations.get(pricingUnit) ?? pricingUnit.toLowerCase()}` : '';
  return `${symbols.get(currencyCode) ?? '$'}${number}${unit}`;
}

export function buildRenderableDiscountPercentOff(buyingPrice?: number, regularPrice?: number): string | undefined {
  if (!regularPrice || buyingPrice === undefined) return undefined;
  return `${Math.round((100 * (regularPrice - buyingPrice)) / regularPrice)}%`;
}
