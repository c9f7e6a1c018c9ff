import { productImageUrl } from '../../images/productImages';
import { json, type PublicCall, type ServiceResponse } from '../http';
import { decrypted } from '../lists/attributes';
import { brands } from '../marketplace/brands';
import { checkCsrfToken, findShopper } from '../marketplace/session';
import { type Product, productsNamed } from '../products';
import { readRecord, readString } from '../reading';
import { ServiceError } from '../serviceError';

/** Products for an item of a list, where the customer shops. */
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
  const way = Object.entries(isServed).find(([name]) => name === role);
  if (!way) throw new ServiceError('invalidInput', `There is no role ${role}`);
  return json({ recommendations: way[1] ? productsNamed(name).map(recommendation) : [] });
}

/** What a cart wants to be told of an offer. */
export const offerOf = ({ csin }: Product) => ({ offerListingId: `offer-${csin}`, uccToken: `ucc-${csin}` });

const recommendation = (product: Product, index: number) => ({
  title: product.title,
  imageUrl: productImageUrl(product.picture),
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
