import type { HttpHeaders } from '../http/fetch';
import type { ISDKSessionData } from './sessionData';

/** Supplies further headers for requests that it accepts; they win over all others. */
export type IHttpHeadersDelegationHandler = {
  shouldAcceptDelegation(url: string, method: string): boolean;
  getHeaders(url: string, method: string): HttpHeaders;
};

/**
 * Gives out the access token of the customer with this directed id, and of nobody else. Left out, it is the customer
 * to whom the queue belongs at the time of the call.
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
