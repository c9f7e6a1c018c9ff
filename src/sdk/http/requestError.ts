import { STATUS } from './status';

/**
 * Why a request failed. Callers compare `message`: a status text, or the service's own answer. What it cannot tell is
 * whether the service may have carried the request out all the same.
 */
export class RequestError extends Error {
  override readonly name = 'RequestError';

  constructor(
    message: string,
    /** An attempt went out and its answer was never read: the request is perhaps carried out. */
    readonly isOutcomeUnknown: boolean,
  ) {
    super(message);
  }
}

/** The host could not give what every request shows, as an access token: nothing was sent, so nobody has refused it. */
export class HostError extends RequestError {
  constructor(message: string) {
    super(message, false);
  }
}

/** For all that is asked of the host before a request: `.catch(throwAsHostError)`. */
export function throwAsHostError(error: unknown): never {
  if (error instanceof RequestError) throw error;
  throw new HostError(messageOf(error));
}

export const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** Every attempt stayed unanswered. */
export const NETWORK_ERROR = new RequestError(STATUS.NETWORK_FAILURE.text, true);

export const isOutcomeUnknown = (error: unknown): boolean => error instanceof RequestError && error.isOutcomeUnknown;
