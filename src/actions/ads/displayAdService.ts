import { ignoreResult } from '~/actions/metrics/recordOutcome';
import type { SdkTools } from '~/sdk/config/tools';
import { CONTENT_TYPE } from '~/sdk/http/networkClient';
import { messageOf } from '~/sdk/http/requestError';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { fieldsOf, stringOr } from '~/sdk/model/reading';

/** Agreed with the advertising service. */
const page = {
  pageRequestPrefix: 'norra-shopping-list-',
  pageType: 'NorraShoppingList',
  subPageType: 'List',
  requestUrl: '/norra-shopping-list',
};

export type DisplayAd = { readonly content: string; readonly creativeId: string };
export type DisplayAdService = ReturnType<typeof createDisplayAdService>;

/**
 * Fetches the marketplace's advertisements. Never rejects: a failure is recorded, and the customer sees no
 * advertisement.
 */
export function createDisplayAdService(tools: SdkTools, getSessionId: () => string) {
  async function prepare(slotName?: string) {
    const { authTokenGetter, getCorvaneBaseUrl } = tools.modules.getSDKConfig();
    const localization = tools.modules.getLocalizationModuleService();
    const body = {
      pageRequestId: page.pageRequestPrefix + getSessionId(),
      pageType: page.pageType,
      subPageType: page.subPageType,
      requestUrl: page.requestUrl,
      marketplaceId: (await localization.getMarketplaceInfoAsync()).obfuscatedId,
      language: localization.currentLocale,
      slotName,
    };
    const headers = { Accept: CONTENT_TYPE.APP_JSON, 'x-crv-access-token': await authTokenGetter() };
    const baseUrl = `${await getCorvaneBaseUrl()}/norradisplayad/apis/`;
    return (operation: 'loadads' | 'getad') => {
      const { networkClient, kova } = tools;
      const counter = kova.start(operation);
      return networkClient.makeCall(
        counter,
        baseUrl + operation,
        'POST',
        CONTENT_TYPE.APP_JSON,
        operation,
        headers,
        body,
      );
    };
  }

  const start = (eventName: string) => {
    const event = tools.metrics.start(eventName, PUBLISH_SINK_CONFIG.OSTREL_ONLY);
    return {
      succeed: () => ignoreResult(event.recordSuccess()),
      fail: (message: string) => ignoreResult(event.recordFailure(message)),
    };
  };

  return {
    /** Announces the page, so that the service can prepare its advertisements. */
    async loadAds(): Promise<void> {
      const event = start('Load_ads');
      try {
        const send = await prepare();
        // Don't wait: the response isn't used.
        send('loadads').catch(() => undefined);
        event.succeed();
      } catch (error) {
        event.fail(`LoadAds remote event failed with error ${messageOf(error)}`);
      }
    },

    async getAd(slotName: string): Promise<DisplayAd | undefined> {
      const event = start('Get_ad');
      try {
        const send = await prepare(slotName);
        const { status, content, creativeId } = fieldsOf(await send('getad'));
        if (status !== 'OK') {
          event.fail('GetAd remote did not return OK status.');
          return undefined;
        }
        event.succeed();
        return { content: stringOr(content, ''), creativeId: stringOr(creativeId, '') };
      } catch (error) {
        event.fail(`GetAd remote event failed with error ${messageOf(error)}`);
        return undefined;
      }
    },
  };
}
