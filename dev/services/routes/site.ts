import { brands } from '../marketplace/brands';
import { checkCsrfToken } from '../marketplace/visitor';
import { readRecord } from '../reading';
import type { Routes } from '../route';
import { json, nothing, type VisitorCall } from '../wire';
import { orderPage } from './orderPage';
import { recommend } from './recommendations';

const METADATA_LIFE = 24 * 60 * 60_000;

/** What the marketplace's own site answers about groceries, to everyone. */
export const siteRoutes: Routes<VisitorCall> = {
  'GET sp/get-shopping-metadata': ({ request, now }) => {
    const brandTypes = (request.query.brandTypes ?? 'GROCERY').split(',');
    const expireTime = new Date(now + METADATA_LIFE).toISOString();
    const brandList = brands.map(({ name: _, ...brand }) => ({
      ...brand,
      logoUrl: `https://media.corvane.example/brands/${brand.navStoreName}.png`,
    }));
    return json(brandTypes.map((brandType) => ({ brandType, brandList, expireTime })));
  },
  'POST sp/getProductRecommendations': recommend,
  'POST sp/logbiStoreSelector': takeEvent('biStoreSelectorEvent'),
  'POST sp/logbiaddtocart': takeEvent('biRecommendationsEvent'),
  'GET sp/omgHome': orderPage,
};

/** What the sinks were sent is read from the list of requests. */
function takeEvent(name: string) {
  return (call: VisitorCall) => {
    checkCsrfToken(call);
    readRecord(readRecord(call.request.body)[name], name);
    return { ...nothing, status: 204 };
  };
}
