import { STATUS, STATUS_V2 } from './status';

/** Why a request failed. Callers compare `message`, which is a `text` of `STATUS` or the service's own message. */
export class RequestError extends Error {
  override readonly name = 'RequestError';

  constructor(
    message: string,
    /** Whether the service may have carried the request out: an attempt was sent, but its response was never read. */
    readonly mayHaveSucceeded: boolean,
    /** The HTTP status of the response, if there was one. */
    readonly status?: number,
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

const TOO_MANY_REQUESTS = 429;
const temporaryStatuses: ReadonlySet<number> = new Set([STATUS_V2.DEPENDENCY_EXCEPTION.status, TOO_MANY_REQUESTS]);

/**
 * Whether a gateway has responded instead of the service, with a page that reports a problem or asks to sign in. The
 * status can be any, even 200.
 */
export const isHtmlPage = (body: string): boolean => /^\s*</.test(body);

/** Whether the service has failed instead of rejecting the request: the same request may succeed later. */
export function isServiceFailure(error: unknown): boolean {
  if (!(error instanceof RequestError)) return false;
  const { message, status = 0 } = error;
  return isHtmlPage(message) || status >= 500 || temporaryStatuses.has(status);
}
