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
    readonly isInDoubt: boolean,
  ) {
    super(message);
  }
}

/** Every attempt stayed unanswered. */
export const NETWORK_ERROR = new RequestError(STATUS.NETWORK_FAILURE.text, true);

export const isInDoubt = (error: unknown): boolean => error instanceof RequestError && error.isInDoubt;
