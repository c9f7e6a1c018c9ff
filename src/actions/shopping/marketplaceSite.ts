import { recordOutcome } from '~/actions/metrics/recordOutcome';
import type { SdkTools } from '~/sdk/config/tools';
import { fetchJsonWithRetry } from '~/sdk/http/fetchJsonWithRetry';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '~/sdk/http/networkClient';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { createSameOwnerCheck } from '~/sdk/services/queueOwner';

const CSRF_TOKEN_HEADER = 'anti-csrftoken-q4y';

export type SiteRequest = {
  readonly method: 'GET' | 'POST';
  /** Starts with a slash. */
  readonly path: string;
  readonly query?: Readonly<Record<string, string>>;
  readonly body?: unknown;
  readonly csrfToken?: string;
  readonly attempts?: number;
  /** Per attempt, in milliseconds. */
  readonly timeout?: number;
  readonly shouldAbortOnTimeout?: boolean;
};

export type MarketplaceSite = ReturnType<typeof createMarketplaceSite>;

/** Sends requests to the marketplace's own site, which identifies the customer by cookies. */
export function createMarketplaceSite(
  tools: Pick<SdkTools, 'fetch' | 'timers' | 'modules' | 'metrics' | 'getQueueOwner'>,
) {
  /** Without a trailing slash. Read for each request, as the host can change the marketplace. */
  const getBaseUrl = () => tools.modules.getLocalizationModuleService().currentMarketplaceBaseUrl;

  async function send(label: string, acceptedStatus: readonly number[], request: SiteRequest): Promise<unknown> {
    const isSameCustomer = createSameOwnerCheck(tools);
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
      async prepare() {
        // A retry would be sent with the next customer's cookies.
        if (!isSameCustomer()) throw new Error(ACTIVITY_IGNORED);
        return { headers, credentials: 'include', ...(body !== undefined && { body: JSON.stringify(body) }) };
      },
      attempts,
      timeout,
      shouldAbortOnTimeout,
      acceptedStatus,
    });
  }

  return {
    getBaseUrl,
    /** Resolves to the response's JSON. Records the outcome as an event of this name. */
    fetchJson: (eventName: string, request: SiteRequest): Promise<unknown> =>
      recordOutcome(tools.metrics.start(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL), () =>
        send('HttpClient', [200], { csrfToken: '', ...request }),
      ),
    /**
     * Sends no CSRF header: the order itself contains the offer's token. Accepts status 400, whose body says why the
     * cart has rejected the order.
     */
    order: (body: unknown): Promise<unknown> =>
      send('AddToCartService', [200, 400], { method: 'POST', path: '/clm/addtobrizocart', body }),
    /** For the marketplace's own analytics. Fire and forget: slow requests aren't aborted, and failures are ignored. */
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
