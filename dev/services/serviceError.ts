import { json, type ServiceResponse, text } from './http';

/** The reasons for rejecting a request, with status and error code in the v1 and v2 API. */
const errorFormats = {
  notSignedIn: { v1: [401, 'AuthenticationFailure'], v2: [401, 'AuthenticationException'] },
  notAllowed: { v1: [400, 'InputFailure'], v2: [403, 'AuthorizationException'] },
  invalidInput: { v1: [400, 'InputFailure'], v2: [400, 'InvalidInputException'] },
  listNotFound: { v1: [400, 'InputFailure'], v2: [404, 'ListNotFoundException'] },
  itemNotFound: { v1: [400, 'InputFailure'], v2: [404, 'ItemNotFoundException'] },
  duplicateListName: { v1: [400, 'InputFailure'], v2: [400, 'DuplicateListNameException'] },
  listIdMismatch: { v1: [400, 'InputFailure'], v2: [400, 'ListIdMismatchException'] },
  versionMismatch: { v1: [400, 'InputFailure'], v2: [400, 'VersionMismatchException'] },
} as const;

export class ServiceError extends Error {
  constructor(
    readonly reason: keyof typeof errorFormats,
    message: string,
  ) {
    super(message);
  }
}

export function toErrorResponseV1({ reason }: ServiceError): ServiceResponse {
  const [status, failure] = errorFormats[reason].v1;
  return text(failure, status);
}

export function toErrorResponseV2({ reason, message }: ServiceError): ServiceResponse {
  const [status, errorType] = errorFormats[reason].v2;
  return json({ errorType, errorMessage: message }, status);
}
