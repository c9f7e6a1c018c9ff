import { isNumber, isRecord, isString } from '~/sdk/model/typeGuards';
import type { AuthTokenGetter } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '../http/networkClient';
import { RequestError } from '../http/requestError';
import { STATUS } from '../http/status';
import { PUBLISH_SINK_CONFIG } from '../metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '../metrics/sdkMetricEventRecorder';
import { readEach } from '../model/reading';
import type { CsrfToken } from '../model/shopping';
import { HEADERS } from '../services/baseService';
import { createSameOwnerCheck } from '../services/queueOwner';
import { type CsrfState, storeCsrfTokens } from '../state/csrf';
import { fetchJsonWithMetrics } from './fetchJsonWithMetrics';

const API = { FETCH_CSRF_TOKENS: 'fetchCsrfTokens' } as const;

type Dispatch = (action: ReturnType<typeof storeCsrfTokens>) => unknown;
type GetState = () => { readonly csrf: CsrfState };

/**
 * Supplies anti-forgery tokens, one for each scope. Fetches only those that are missing in the state, or have expired.
 */
export class FetchCsrfTokensClient {
  /** Shared by all requests of this client: the sinks get only its first outcome. */
  private readonly recorder: SDKMetricEventRecorder;

  constructor(
    private readonly tools: SdkTools,
    private readonly baseUrl: string,
    eventName: string,
    private readonly tokenGetter: AuthTokenGetter,
  ) {
    this.recorder = tools.metrics.start(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
  }

  async getCsrfTokens(
    scopes: readonly string[],
    dispatch: Dispatch,
    getState: GetState,
  ): Promise<readonly CsrfToken[]> {
    const isValid = ({ token, validUntil }: CsrfToken) => token !== '' && validUntil > this.tools.clock.now();
    const findValid = (scope: string) => {
      const token = getState().csrf.csrfTokens.find((cached) => cached.scope === scope);
      return token && isValid(token) ? token : undefined;
    };

    const missing = scopes.filter((scope) => !findValid(scope));
    const fetched = missing.length > 0 ? await this.fetch(missing) : [];
    if (fetched.length > 0) {
      const isReplaced = ({ scope }: CsrfToken) => fetched.some((token) => token.scope === scope);
      const others = getState().csrf.csrfTokens.filter((cached) => isValid(cached) && !isReplaced(cached));
      dispatch(storeCsrfTokens([...others, ...fetched]));
    }
    return scopes.map(findValid).filter((token) => token !== undefined);
  }

  private async fetch(scopes: readonly string[]): Promise<readonly CsrfToken[]> {
    const customer = this.tools.getQueueOwner();
    const isSameCustomer = createSameOwnerCheck(this.tools);
    const response = await fetchJsonWithMetrics(this.tools, {
      label: 'FetchCsrfTokensClient',
      url: `${this.baseUrl}${API.FETCH_CSRF_TOKENS}?scopes=${encodeURIComponent(scopes.join(','))}`,
      prepare: async () => ({
        headers: {
          Accept: CONTENT_TYPE.APP_JSON,
          [CONTENT_TYPE_HEADER]: CONTENT_TYPE.APP_JSON,
          [HEADERS.X_CRV_ACCESS_TOKEN]: await this.tokenGetter(customer),
        },
        credentials: 'same-origin',
      }),
      counterName: API.FETCH_CSRF_TOKENS,
      recorder: this.recorder,
    });
    // If another customer has signed in, don't return the tokens: they would be stored for that customer.
    if (!isSameCustomer()) throw new RequestError(STATUS.AUTHENTICATION_FAILURE.text, false);
    return readEach(response, readCsrfToken);
  }
}

const readCsrfToken = (value: unknown): CsrfToken | undefined =>
  isRecord(value) && isString(value.scope) && isString(value.token) && isNumber(value.validUntil)
    ? { scope: value.scope, token: value.token, validUntil: value.validUntil }
    : undefined;
