/*
 * Lets handlers throw one kind of error without knowing which version of the list service was
 * called. The reason picks a row of the table, and `refuseV1` or `refuseV2` turns it into that
 * version's answer.
 */
import { json, type ServiceAnswer, text } from './wire';

/** Why a request is refused, and how each version of the list service says so. */
const refusals = {
  notSignedIn: { v1: [401, 'AuthenticationFailure'], v2: [401, 'AuthenticationException'] },
  notAllowed: { v1: [400, 'InputFailure'], v2: [403, 'AuthorizationException'] },
  invalidInput: { v1: [400, 'InputFailure'], v2: [400, 'InvalidInputException'] },
  listNotFound: { v1: [400, 'InputFailure'], v2: [404, 'ListNotFoundException'] },
  itemNotFound: { v1: [400, 'InputFailure'], v2: [404, 'ItemNotFoundException'] },
  duplicateListName: { v1: [400, 'InputFailure'], v2: [400, 'DuplicateListNameException'] },
  listIdMismatch: { v1: [400, 'InputFailure'], v2: [400, 'ListIdMismatchException'] },
  versionMismatch: { v1: [400, 'InputFailure'], v2: [400, 'VersionMismatchException'] },
} as const;

export class Refusal extends Error {
  constructor(
    readonly reason: keyof typeof refusals,
    message: string,
  ) {
    super(message);
  }
}

/**
 * Sends only the failure name as plain text and drops the message. An unknown list and an unknown
 * item therefore look alike here: 400 with 'InputFailure'.
 */
export function refuseV1({ reason }: Refusal): ServiceAnswer {
  const [status, failure] = refusals[reason].v1;
  return text(failure, status);
}

/**
 * Tells the reasons apart and includes the message: 'listNotFound' becomes 404 with
 * 'ListNotFoundException'.
 */
export function refuseV2({ reason, message }: Refusal): ServiceAnswer {
  const [status, errorType] = refusals[reason].v2;
  return json({ errorType, errorMessage: message }, status);
}
