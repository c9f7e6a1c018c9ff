import { emptyResponse, json, type PublicCall } from '../http';
import { brands } from '../marketplace/brands';
import { checkCsrfToken } from '../marketplace/session';
import { readRecord } from '../reading';
import type { Routes } from '../route';
import { orderPage } from './orderPage';
import { recommend } from './recommendations';

const METADATA_LIFETIME_MS = 24 * 60 * 60_000;

/** The grocery services of the marketplace's own site. They need no access token. */
export const siteRoutes: Routes<PublicCall> = {
  'GET sp/get-shopping-metadata': ({ request, now }) => {
    const brandTypes = (request.query.brandTypes ?? 'GROCERY').split(',');
    const expireTime = new Date(now + METADATA_LIFETIME_MS).toISOString();
    const brandList = brands.map(({ name: _, ...brand }) => ({
      ...brand,
      logoUrl: `https://media.corvane.example/brands/${brand.navStoreName}.png`,
    }));
    return json(brandTypes.map((brandType) => ({ brandType, brandList, expireTime })));
  },
  'POST sp/getProductRecommendations': recommend,
  'POST sp/logbiStoreSelector': acceptEvent('biStoreSelectorEvent'),
  'POST sp/logbiaddtocart': acceptEvent('biRecommendationsEvent'),
  'GET sp/omgHome': orderPage,
};

/** Tests read the events from the recorded requests. */
function acceptEvent(name: string) {
  return (call: PublicCall) => {
    checkCsrfToken(call);
    readRecord(readRecord(call.request.body)[name], name);
    return { ...emptyResponse, status: 204 };
  };
}
