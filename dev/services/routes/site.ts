import type { Routes } from '../route';
import { json, type VisitorCall } from '../wire';

const METADATA_LIFE = 24 * 60 * 60_000;

/** The grocery brands of the marketplace, with the ways in which one can shop there. */
const brands = [
  { brandId: 'BRANDGVM000000000001', navStoreName: 'greyvale', roles: ['InStore', 'Delivery', 'Pickup'] },
  { brandId: 'BRANDBRIZO000002', navStoreName: 'brizo', roles: ['InStore', 'Delivery', 'Pickup'] },
].map((brand) => ({ ...brand, logoUrl: `/brands/${brand.navStoreName}.png` }));

/** What the marketplace's own site answers, to everyone. */
export const siteRoutes: Routes<VisitorCall> = {
  'GET sp/get-shopping-metadata': ({ request, now }) => {
    const brandTypes = (request.query.brandTypes ?? 'GROCERY').split(',');
    const expireTime = new Date(now + METADATA_LIFE).toISOString();
    return json(brandTypes.map((brandType) => ({ brandType, brandList: brands, expireTime })));
  },
};
