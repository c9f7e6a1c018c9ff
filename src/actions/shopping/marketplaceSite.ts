import { recordOutcome } from '~/actions/metrics/recordOutcome';
import type { SdkTools } from '~/sdk/config/tools';
import { fetchJsonWithRetry } from '~/sdk/http/fetchJsonWithRetry';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '~/sdk/http/networkClient';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';

const CSRF_TOKEN_HEADER = 'anti-csrftoken-q4y';

export type SiteRequest = {
  readonly method: 'GET' | 'POST';
  /** Behind the site's address, from the first slash on. */
  readonly path: string;
  readonly query?: Readonly<Record<string, string>>;
  readonly body?: unknown;
  readonly csrfToken?: string;
  readonly attempts?: number;
  /** Of one attempt, in milliseconds. */
  readonly timeout?: number;
  readonly shouldAbortOnTimeout?: boolean;
};

export type MarketplaceSite = ReturnType<typeof createMarketplaceSite>;

/** Asks the marketplace's own site, which knows the customer by its cookies. */
export function createMarketplaceSite(tools: Pick<SdkTools, 'fetch' | 'timers' | 'modules' | 'metrics'>) {
  /** Read anew for each request: the host may change the marketplace. Without a slash at its end. */
  const getBaseUrl = () => tools.modules.getLocalizationModuleService().currentMarketplaceBaseUrl;

  async function send(label: string, acceptedStatus: readonly number[], request: SiteRequest): Promise<unknown> {
    const { method, path, query, body, csrfToken, attempts = 2, timeout = 5000, shouldAbortOnTimeout = true } = request;
    const headers = {
      Accept: CONTENT_TYPE.APP_JSON,
      [CONTENT_TYPE_HEADER]: CONTENT_TYPE.APP_JSON,
      ...(csrfToken !== undefined && { [CSRF_TOKEN_HEADER]: csrfToken }),
    };
    return fetchJsonWithRetry(tools, {
      label,
      messages: { timedOut: 'hit timeout', noResponse: `hit max retry of ${attempts - 1}` },
      method,
      url: getBaseUrl() + path + (query ? toQueryParams(query) : ''),
      prepare: async () => ({
        headers,
        credentials: 'include',
        ...(body !== undefined && { body: JSON.stringify(body) }),
      }),
      attempts,
      timeout,
      shouldAbortOnTimeout,
      acceptedStatus,
    });
  }

  return {
    getBaseUrl,
    /** The JSON that is answered. An event of this name tells how it went. */
    fetchJson: (eventName: string, request: SiteRequest): Promise<unknown> =>
      recordOutcome(tools.metrics.start(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL), () =>
        send('HttpClient', [200], { csrfToken: '', ...request }),
      ),
    /** The cart wants the token of what is ordered, in the order itself. When it refuses, it says why. */
    order: (body: unknown): Promise<unknown> =>
      send('AddToCartService', [200, 400], { method: 'POST', path: '/clm/addtobrizocart', body }),
    /** For the site's own books: nobody waits, however long it takes, and nobody hears of a failure. */
    sendAnalytics(path: string, body: unknown, csrfToken: string): void {
      const request = { method: 'POST', path, body, csrfToken, attempts: 1, shouldAbortOnTimeout: false } as const;
      send('BIMetricLoggingClient', [200, 204], request).catch(() => undefined);
    },
  };
}

export const toQueryParams = (record: Readonly<Record<string, string>>): string =>
  `?${Object.entries(record)
    .map((pair) => pair.map(encodeURIComponent).join('='))
    .join('&')}`;
