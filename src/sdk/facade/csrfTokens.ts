import type { AuthTokenGetter } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '../http/networkClient';
import { RequestError } from '../http/requestError';
import { STATUS } from '../http/status';
import { PUBLISH_SINK_CONFIG } from '../metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '../metrics/sdkMetricEventRecorder';
import { readEach } from '../model/reading';
import { isNumber, isRecord, isText } from '../model/shapes';
import type { CsrfToken } from '../model/shopping';
import { HEADERS } from '../services/baseService';
import { type CsrfState, storeCsrfTokens } from '../state/csrf';
import { measuredFetch } from './measuredFetch';

const API = { FETCH_CSRF_TOKENS: 'fetchCsrfTokens' } as const;

type Dispatch = (action: ReturnType<typeof storeCsrfTokens>) => unknown;
type GetState = () => { readonly csrf: CsrfState };

/** Anti-forgery tokens, one a scope. The state keeps them; only what is missing or has run out is fetched. */
export class FetchCsrfTokensClient {
  /** One for the client's whole life: the sinks hear of its first outcome only. */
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
      const token = getState().csrf.csrfTokens.find((held) => held.scope === scope);
      return token && isValid(token) ? token : undefined;
    };

    const missing = scopes.filter((scope) => !findValid(scope));
    const fetched = missing.length > 0 ? await this.fetch(missing) : [];
    if (fetched.length > 0) {
      const isReplaced = ({ scope }: CsrfToken) => fetched.some((token) => token.scope === scope);
      const others = getState().csrf.csrfTokens.filter((held) => isValid(held) && !isReplaced(held));
      dispatch(storeCsrfTokens([...others, ...fetched]));
    }
    return scopes.map(findValid).filter((token) => token !== undefined);
  }

  private async fetch(scopes: readonly string[]): Promise<readonly CsrfToken[]> {
    const customer = this.tools.getOwner();
    const answer = await measuredFetch(this.tools, {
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
    // Tokens of one customer must not be kept for the next.
    const isStillHere = customer === undefined || customer === this.tools.getOwner();
    if (!isStillHere) throw new RequestError(STATUS.AUTHENTICATION_FAILURE.text, false);
    return readEach(answer, readCsrfToken);
  }
}

const readCsrfToken = (value: unknown): CsrfToken | undefined =>
  isRecord(value) && isText(value.scope) && isText(value.token) && isNumber(value.validUntil)
    ? { scope: value.scope, token: value.token, validUntil: value.validUntil }
    : undefined;
