import type { KOVARecorder } from '../config/kovaRecorder';
import type { HttpHeaders } from './fetch';
import type { Attempts } from './fetchWithBody';
import { CONTENT_TYPE, type NetworkClient } from './networkClient';

export type QueryParameters = Readonly<Record<string, string | number | boolean | undefined>>;
export type IListSDKHttpOptions = {
  operationName?: string;
  headers: HttpHeaders;
  queryParameters?: QueryParameters | null | undefined;
  body?: unknown;
  attempts?: Attempts | undefined;
};
export type IListSDKHTTPResponse = { body: unknown };

type Operation = (url: string, options: IListSDKHttpOptions, counter: KOVARecorder) => Promise<IListSDKHTTPResponse>;
export type IListSDKDataService = Record<'get' | 'post' | 'put' | 'delete', Operation>;

export class DefaultListSDKDataService implements IListSDKDataService {
  constructor(private readonly networkClient: NetworkClient) {}

  get: Operation = (url, { body: _, ...options }, counter) => this.call('GET', url, options, counter);
  post: Operation = (url, options, counter) => this.call('POST', url, options, counter);
  put: Operation = (url, options, counter) => this.call('PUT', url, options, counter);
  delete: Operation = (url, options, counter) => this.call('DELETE', url, options, counter);

  private async call(method: string, url: string, options: IListSDKHttpOptions, counter: KOVARecorder) {
    const { operationName = '', headers, body, attempts } = options;
    const { APP_JSON } = CONTENT_TYPE;
    return {
      body: await this.networkClient.makeCall(counter, url, method, APP_JSON, operationName, headers, body, attempts),
    };
  }
}
