import type { RequestContext } from '~/sdk/model/callerContext';
import type { KOVARecorder } from '../config/kovaRecorder';
import type { AuthTokenGetter, IHttpHeadersDelegationHandler } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import type { IListSDKDataService } from '../http/dataService';
import { RequestError } from '../http/requestError';
import { STATUS } from '../http/status';
import { BaseTarvinRESTService, HEADERS, type ListServiceOptions, toHeaderJson } from './baseService';

export type ClientTools = Pick<
  SdkTools,
  'clock' | 'timers' | 'randomBytes' | 'modules' | 'kova' | 'limitEventRequests'
>;

/** Base class of the v1 and v2 clients. */
export abstract class ListServiceClient {
  private readonly baseService: BaseTarvinRESTService;

  constructor(
    protected readonly tools: ClientTools,
    baseUrl: string,
    dataService: IListSDKDataService,
    private readonly tokenGetter: AuthTokenGetter,
    headersDelegationHandler?: IHttpHeadersDelegationHandler,
  ) {
    this.baseService = new BaseTarvinRESTService(tools, baseUrl, dataService, headersDelegationHandler);
  }

  protected async call(
    method: 'get' | 'post' | 'put' | 'delete',
    path: string,
    counter: KOVARecorder,
    { context, ...options }: ListServiceOptions & { context?: RequestContext | null | undefined } = {},
  ): Promise<unknown> {
    const headers = context ? { [HEADERS.CONTEXT]: toHeaderJson(context), ...options.headers } : options.headers;
    const response = await this.baseService[method](path, { ...options, headers }, counter, this.tokenGetter);
    return response.body;
  }
}

/**
 * Encodes an id for use in a URL's path. Throws for "." and "..", which would lead to another operation even if
 * encoded: an id may come from a link, and the request carries the access token.
 */
export function toPathSegment(id: string): string {
  if (!id || id === '.' || id === '..') throw new RequestError(STATUS.INPUT_FAILURE.text, false);
  return encodeURIComponent(id);
}

/** Throws if `record` is `undefined`: the service accepted the request, but its response is unreadable. */
export function requireReadable<T>(record: T | undefined, mayHaveSucceeded: boolean): T {
  if (record === undefined) throw new RequestError(STATUS.UNKNOWN_FAILURE.text, mayHaveSucceeded);
  return record;
}
