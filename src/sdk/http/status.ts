/** Status responses of the list service's v1 API. `text` is the whole body. */
export const STATUS = {
  AUTHENTICATION_FAILURE: { status: 401, text: 'AuthenticationFailure' },
  DEPENDENCY_FAILURE: { status: 500, text: 'DependencyFailure' },
  INPUT_FAILURE: { status: 400, text: 'InputFailure' },
  UNKNOWN_FAILURE: { status: 500, text: 'UnknownFailure' },
  /** Our own, for a request without a response. */
  NETWORK_FAILURE: { status: 503, text: 'NetworkFailure' },
  OK: { status: 200, text: 'OK' },
  ACCEPTED: { status: 202, text: 'Accepted' },
} as const;

/** Errors of the v2 API. `text` is the `errorType` of the JSON body, which also has an `errorMessage`. */
export const STATUS_V2 = {
  AUTHENTICATION_EXCEPTION: { status: 401, text: 'AuthenticationException' },
  DEPENDENCY_EXCEPTION: { status: 424, text: 'DependencyException' },
  INTERNAL_SERVICE_EXCEPTION: { status: 500, text: 'InternalServerException' },
  VERSION_MISMATCH_EXCEPTION: { status: 400, text: 'VersionMismatchException' },
  AUTHORIZATION_EXCEPTION: { status: 403, text: 'AuthorizationException' },
  LIST_ID_MISMATCH_EXCEPTION: { status: 400, text: 'ListIdMismatchException' },
  DUPLICATE_LIST_NAME_EXCEPTION: { status: 400, text: 'DuplicateListNameException' },
  INVALID_INPUT_EXCEPTION: { status: 400, text: 'InvalidInputException' },
  ITEM_NOT_FOUND_EXCEPTION: { status: 404, text: 'ItemNotFoundException' },
  LIST_NOT_FOUND_EXCEPTION: { status: 404, text: 'ListNotFoundException' },
} as const;
