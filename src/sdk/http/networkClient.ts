import type { KOVARecorder } from '../config/kovaRecorder';
import type { HttpHeaders, HttpRequest } from './fetch';

export type CallOptions = {
  /** How often the request may go out. A creation must not be repeated before somebody has looked for its outcome. */
  attempts?: 1 | 2;
};

export type NetworkClient = {
  makeCall(
    counter: KOVARecorder,
    url: string,
    method: string,
    contentType: string,
    operationName: string,
    headers: HttpHeaders,
    body?: unknown,
    options?: CallOptions,
  ): Promise<unknown>;
  buildResponse(counter: KOVARecorder, url: string, request: HttpRequest, options?: CallOptions): Promise<unknown>;
};
