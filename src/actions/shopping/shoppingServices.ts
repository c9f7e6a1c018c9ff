import type { SdkTools } from '~/sdk/config/tools';
import { csrfTokenSelector } from '~/state/shopping/csrfToken';
import type { IAppState } from '~/state/state';
import { createBIMetricLoggingService } from './biMetricLoggingService';
import { createMarketplaceSite } from './marketplaceSite';
import { createOrbelService } from './orbelService';
import { createAddToCartService } from './products/addToCartService';
import { createRecommendationsService } from './recommendationsService';

export type ShoppingServices = ReturnType<typeof createShoppingServices>;

/** Creates the clients for the marketplace's services. Sends no request yet. */
export function createShoppingServices(tools: SdkTools, getState: () => IAppState) {
  const site = createMarketplaceSite(tools);
  const getCsrfToken = () => csrfTokenSelector(getState());
  return {
    marketplaceSite: site,
    orbelService: createOrbelService({ site, tools, getState }),
    recommendationsService: createRecommendationsService(site, getCsrfToken),
    biMetricLoggingService: createBIMetricLoggingService(site, getCsrfToken),
    addToCartService: createAddToCartService(site, tools),
  };
}
