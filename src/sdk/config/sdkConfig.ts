import type { HttpHeaders } from '../http/fetch';
import type { ISDKSessionData } from './sessionData';

/** Adds headers to the requests that it accepts. They take precedence over all others. */
export type IHttpHeadersDelegationHandler = {
  shouldAcceptDelegation(url: string, method: string): boolean;
  getHeaders(url: string, method: string): HttpHeaders;
};

/**
 * Resolves to the access token of the customer with this directed id, by default the owner of the activity queue.
 * Rejects if another customer is signed in.
 */
export type AuthTokenGetter = (directedId?: string) => Promise<string>;

export type ISDKConfig = {
  shouldPersist: boolean;
  debug: boolean;
  reducers: object;
  /** Base address of the list service, ending in "/". */
  getBaseUrl(): Promise<string>;
  /** Base address of the marketplace's site, without "/" at its end. */
  getCorvaneBaseUrl(): Promise<string>;
  sessionData: ISDKSessionData;
  configuredStage(): Promise<string>;
  authTokenGetter: AuthTokenGetter;
  httpHeadersDelegationHandler?: IHttpHeadersDelegationHandler | undefined;
};
