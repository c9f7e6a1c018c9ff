import { STATUS } from './status';

/** Why a request failed. Callers compare `message`, which is a `text` of `STATUS` or the service's own message. */
export class RequestError extends Error {
  override readonly name = 'RequestError';

  constructor(
    message: string,
    /** Whether the service may have carried the request out: an attempt was sent, but its response was never read. */
    readonly mayHaveSucceeded: boolean,
  ) {
    super(message);
  }
}

/**
 * The host failed to supply something that each request needs, such as the access token. Nothing was sent, so the
 * service hasn't rejected anything.
 */
export class HostError extends RequestError {
  constructor(message: string) {
    super(message, false);
  }
}

/** For each call to the host that prepares a request: `.catch(throwAsHostError)`. */
export function throwAsHostError(error: unknown): never {
  if (error instanceof RequestError) throw error;
  throw new HostError(messageOf(error));
}

export const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** No attempt got a response. */
export const NETWORK_ERROR = new RequestError(STATUS.NETWORK_FAILURE.text, true);

export const mayHaveSucceeded = (error: unknown): boolean => error instanceof RequestError && error.mayHaveSucceeded;
