/** Maps request errors to what the queue does and what callers get. */
import { HostError, isServiceFailure } from '~/sdk/http/requestError';
import { STATUS, STATUS_V2 } from '~/sdk/http/status';
import { stringOr } from '~/sdk/model/reading';
import { isRecord, isString } from '~/sdk/model/typeGuards';

export const ACTIVITY_IGNORED = 'Activity_Ignored';

type Kind = 'network' | 'authentication' | 'host' | 'version' | 'gone' | 'unreadable' | 'other';
export type Failure = {
  readonly kind: Kind;
  /** The message that callers get, and compare. */
  readonly text: string;
  /** The error that the activity keeps for its event. */
  readonly cause: Error;
  /** Whether the service has failed instead of rejecting the request. */
  readonly isServiceFailure: boolean;
};

const kindByText: Readonly<Record<string, Kind>> = {
  [STATUS.NETWORK_FAILURE.text]: 'network',
  [STATUS.AUTHENTICATION_FAILURE.text]: 'authentication',
  // The v1 API's response for an item or list that is gone.
  [STATUS.INPUT_FAILURE.text]: 'gone',
};
const kindByErrorType: Readonly<Record<string, Kind>> = {
  [STATUS_V2.AUTHENTICATION_EXCEPTION.text]: 'authentication',
  [STATUS_V2.VERSION_MISMATCH_EXCEPTION.text]: 'version',
  [STATUS_V2.ITEM_NOT_FOUND_EXCEPTION.text]: 'gone',
  [STATUS_V2.LIST_NOT_FOUND_EXCEPTION.text]: 'gone',
  // The customer was removed from the list.
  [STATUS_V2.AUTHORIZATION_EXCEPTION.text]: 'gone',
};

/** Whether no request can succeed now. That is no reason to reject the change. */
export const blocksAllRequests = ({ kind }: Failure): boolean => kind === 'authentication' || kind === 'host';

/** Returns the error's message, parsed if it is JSON. */
export function getErrorContent({ message }: Error): unknown {
  try {
    return JSON.parse(message);
  } catch {
    return message;
  }
}

export function classifyError(error: Error): Failure {
  return { ...classifyContent(error), isServiceFailure: isServiceFailure(error) };
}

function classifyContent(error: Error): Omit<Failure, 'isServiceFailure'> {
  const content = getErrorContent(error);
  if (isRecord(content)) {
    const type = stringOr(content.errorType, '');
    const text = `${type}: ${stringOr(content.errorMessage, '')}`;
    return { kind: kindByErrorType[type] ?? 'other', text, cause: new Error(text) };
  }
  if (!isString(content)) return { kind: 'unreadable', text: content === null ? '' : error.message, cause: error };
  const kind = error instanceof HostError ? 'host' : (kindByText[content] ?? 'other');
  const isNamed = kind === 'network' || kind === 'authentication';
  return { kind, text: isNamed ? content : STATUS.UNKNOWN_FAILURE.text, cause: error };
}
