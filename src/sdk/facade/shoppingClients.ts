import { cacheFirstSuccess } from '~/sdk/services/cacheFirstSuccess';
import type { SdkTools } from '../config/tools';
import { FetchCsrfTokensClient } from './csrfTokens';
import { KorrinRestService } from './shoppingMetadata';

/**
 * The two clients for online shopping. The first call creates a client, which keeps the URL and event name of that
 * call.
 */
export const createShoppingClients = (tools: SdkTools) => ({
  csrfTokens: cacheFirstSuccess(async (eventName: string) => {
    const config = tools.modules.getSDKConfig();
    return new FetchCsrfTokensClient(tools, await config.getBaseUrl(), eventName, config.authTokenGetter);
  }),
  shoppingMetadata: cacheFirstSuccess(
    async () => new KorrinRestService(tools, await tools.modules.getSDKConfig().getCorvaneBaseUrl()),
  ),
});
