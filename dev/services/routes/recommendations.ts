import { productImageUrl } from '../../images/productImages';
import { json, type PublicCall, type ServiceResponse } from '../http';
import { decrypted } from '../lists/attributes';
import { brands } from '../marketplace/brands';
import { checkCsrfToken, findShopper } from '../marketplace/session';
import { type Product, productsNamed } from '../products';
import { readRecord, readString } from '../reading';
import { ServiceError } from '../serviceError';

/** Returns a brand's products for an item, or none if the brand doesn't serve the requested location. */
export function recommend(call: PublicCall): ServiceResponse {
  checkCsrfToken(call);
  const { keyword, brandId, role, addressId, storeId } = readRecord(call.request.body);
  const brand = brands.find((candidate) => candidate.brandId === brandId);
  if (!brand) throw new ServiceError('invalidInput', `There is no brand ${brandId}`);
  const name = decrypted(readString(keyword, 'keyword'));
  const isServed = {
    delivery: findShopper(call)?.addresses.some(
      (address) => address.addressId === addressId && address.servedBy.includes(brand.brandId),
    ),
    pickup: Object.values(call.world.pickupPoints).some(({ storeRegionId }) => storeRegionId === storeId),
    instore: true,
  };
  const requested = Object.entries(isServed).find(([mode]) => mode === role);
  if (!requested) throw new ServiceError('invalidInput', `There is no role ${role}`);
  const [, isAvailable] = requested;
  return json({ recommendations: isAvailable ? productsNamed(name).map(recommendation) : [] });
}

/** The offer's id and token, which the cart requires. */
export const offerOf = ({ csin }: Product) => ({ offerListingId: `offer-${csin}`, uccToken: `ucc-${csin}` });

const recommendation = (product: Product, index: number) => ({
  title: product.title,
  imageUrl: productImageUrl(product.image),
  csin: product.csin,
  ...offerOf(product),
  merchantId: 'M1',
  currencyCode: 'USD',
  buyingPrice: product.price,
  regularPrice: product.regularPrice,
  pricingUom: product.unit,
  csinQualityScore: `${1 - index / 10}`,
  iceRequestedId: `ice-${product.csin}`,
});
