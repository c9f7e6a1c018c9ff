import type { GetAccessToken } from '~/actions/signIn/authenticationHandler';
import type { SdkTools } from '~/sdk/config/tools';
import type { HttpHeaders } from '~/sdk/http/fetch';
import { CONTENT_TYPE } from '~/sdk/http/networkClient';
import { RequestError } from '~/sdk/http/requestError';
import { ACTIVITY_IGNORED } from '~/sdk/queue/failure';
import { commonHeaders, HEADERS } from '~/sdk/services/baseService';
import { cacheFirstSuccess } from '~/sdk/services/cacheFirstSuccess';
import { createSameOwnerCheck } from '~/sdk/services/queueOwner';
import { getRequestMetadata } from '~/sdk/services/requestMetadata';
import { toPathSegment } from '~/sdk/services/serviceClient';
import { UNAUTHENTICATED_TOKEN } from '~/sdk/services/sharingHeaders';
import { API, type Operation } from './api';

export type RestDependencies = Pick<SdkTools, 'timers' | 'modules' | 'networkClient' | 'kova' | 'getQueueOwner'> & {
  readonly getAccessToken: GetAccessToken;
};

export type HeaderOptions = {
  /** Comma-separated experiment names. */
  readonly treatments?: string | undefined;
  readonly marketplace?: string | undefined;
  /** Take precedence over other headers of the same name. */
  readonly extra?: HttpHeaders | undefined;
};

export type RestRequest = HeaderOptions & {
  readonly body?: unknown;
  readonly id?: string;
  readonly query?: Readonly<Record<string, string>>;
};

/** Sends the app's own requests to the list service. They bypass the activity queue. */
export class RestService {
  // Cached after the first success. The list SDK asks the host again for each request.
  private readonly getBaseUrl: () => Promise<string>;
  private readonly getMetadata: () => ReturnType<typeof getRequestMetadata>;

  constructor(private readonly dependencies: RestDependencies) {
    const { modules } = dependencies;
    this.getBaseUrl = cacheFirstSuccess(() => modules.getSDKConfig().getBaseUrl());
    this.getMetadata = cacheFirstSuccess(() => getRequestMetadata(dependencies));
  }

  /**
   * Rejects with the HTTP client's error, or with `ACTIVITY_IGNORED`, which callers don't show, if another customer has
   * signed in before the response.
   */
  async callTarvin(
    operation: Operation,
    { body, id, query = {}, ...headerOptions }: RestRequest = {},
  ): Promise<unknown> {
    const { networkClient, kova, getQueueOwner } = this.dependencies;
    const isSameCustomer = createSameOwnerCheck(this.dependencies);
    const headers = await this.constructHeaders(operation, headerOptions, getQueueOwner());
    const { name, method } = operation;
    const path = id === undefined ? name : `${name}/${toPathSegment(id)}`;
    const url = (await this.getBaseUrl()) + path + constructQueryString(query);
    const response = await networkClient.makeCall(
      kova.start(name),
      url,
      method,
      CONTENT_TYPE.APP_JSON,
      name,
      headers,
      body,
    );
    if (!isSameCustomer()) throw new RequestError(ACTIVITY_IGNORED, false);
    return response;
  }

  protected async constructHeaders(
    operation: Operation,
    { treatments, marketplace, extra }: HeaderOptions,
    customer: string | undefined,
  ): Promise<HttpHeaders> {
    const isUnauthenticated = operation.name === API.LOG_EVENTS.name;
    const token = isUnauthenticated ? UNAUTHENTICATED_TOKEN : await this.dependencies.getAccessToken(customer);
    return {
      ...commonHeaders(await this.getMetadata(), treatments),
      [HEADERS.X_CRV_ACCESS_TOKEN]: token,
      ...(marketplace && { 'x-crv-marketplace': marketplace }),
      ...extra,
    };
  }
}

/** Sorted by name. The service requires the slash before the question mark. */
export function constructQueryString(parameters: Readonly<Record<string, string>>): string {
  const pairs = Object.keys(parameters)
    .sort()
    .map((name) => `${encodeURIComponent(name)}=${encodeURIComponent(parameters[name] ?? '')}`);
  return pairs.length > 0 ? `/?${pairs.join('&')}` : '';
}
