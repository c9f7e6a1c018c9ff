import type { KOVARecorder } from '../config/kovaRecorder';
import type { AuthTokenGetter, IHttpHeadersDelegationHandler } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import type { IListSDKDataService, IListSDKHttpOptions, QueryParameters } from '../http/dataService';
import type { HttpHeaders } from '../http/fetch';
import { CONTENT_TYPE, CONTENT_TYPE_HEADER } from '../http/networkClient';
import { throwAsHostError } from '../http/requestError';
import { getRequestMetadata, type RequestMetadata } from './requestMetadata';

export const HEADERS = {
  METADATA: 'x-crvn-ns-metadata',
  CONTEXT: 'x-crvn-ns-context',
  TRIVEXS: 'x-crv-trivexs',
  REMOTE_SETTINGS: 'x-crv-remote-settings',
  X_CRV_SHAREDID_TOKEN: 'x-crv-shareid-token',
  X_CRV_ACCESS_TOKEN: 'x-crv-access-token',
} as const;

export type ListServiceOptions = Omit<IListSDKHttpOptions, 'headers'> & { headers?: HttpHeaders };
type Operation = (
  path: string,
  options: ListServiceOptions,
  counter: KOVARecorder,
  tokenGetter?: AuthTokenGetter,
) => Promise<{ body: unknown }>;

/** Builds the URL and the headers of requests to the list service. */
export class BaseTarvinRESTService {
  constructor(
    private readonly tools: Pick<SdkTools, 'timers' | 'modules'>,
    private readonly baseUrl: string,
    private readonly dataService: IListSDKDataService,
    private readonly headersDelegationHandler?: IHttpHeadersDelegationHandler,
  ) {}

  get = this.operation('get');
  post = this.operation('post');
  put = this.operation('put');
  delete = this.operation('delete');

  private operation(method: keyof IListSDKDataService): Operation {
    return async (path, options, counter, tokenGetter) => {
      const url = this.baseUrl + path + toQueryString(options.queryParameters);
      const pendingHeaders = this.composeHeaders(url, method.toUpperCase(), options.headers, tokenGetter);
      const headers = await pendingHeaders.catch(throwAsHostError);
      return this.dataService[method](url, { ...options, headers }, counter);
    };
  }

  /** Later headers replace earlier ones: the delegation handler can replace even the access token. */
  private async composeHeaders(
    url: string,
    method: string,
    ownHeaders: HttpHeaders | undefined,
    tokenGetter: AuthTokenGetter | undefined,
  ): Promise<HttpHeaders> {
    const handler = this.headersDelegationHandler;
    return {
      ...commonHeaders(await getRequestMetadata(this.tools)),
      ...ownHeaders,
      ...(tokenGetter && { [HEADERS.X_CRV_ACCESS_TOKEN]: await tokenGetter() }),
      ...(handler?.shouldAcceptDelegation(url, method) && handler.getHeaders(url, method)),
    };
  }
}

/** Headers of every request to the list service. `treatments` names experiments. */
export const commonHeaders = (metadata: RequestMetadata, treatments = ''): HttpHeaders => ({
  Accept: CONTENT_TYPE.APP_JSON,
  [CONTENT_TYPE_HEADER]: CONTENT_TYPE.APP_JSON,
  [HEADERS.METADATA]: toHeaderJson(metadata),
  [HEADERS.TRIVEXS]: treatments,
});

export function toQueryString(parameters: QueryParameters | null | undefined): string {
  const pairs = Object.entries(parameters ?? {})
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`);
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}

/** Escapes all characters but printable ASCII. Others, such as those in a device's name, make a request fail. */
export const toHeaderJson = (value: unknown): string =>
  JSON.stringify(value).replace(/[^ -~]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`);
