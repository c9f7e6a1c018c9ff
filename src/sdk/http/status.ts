/** How the list service's first interface answers; the text is the whole body. */
export const STATUS = {
  AUTHENTICATION_FAILURE: { status: 401, text: 'AuthenticationFailure' },
  DEPENDENCY_FAILURE: { status: 500, text: 'DependencyFailure' },
  INPUT_FAILURE: { status: 400, text: 'InputFailure' },
  UNKNOWN_FAILURE: { status: 500, text: 'UnknownFailure' },
  /** Our own text for a request that no service answered. */
  NETWORK_FAILURE: { status: 503, text: 'NetworkFailure' },
  OK: { status: 200, text: 'OK' },
  ACCEPTED: { status: 202, text: 'Accepted' },
} as const;

/** How its second interface refuses: the text is the `errorType` of a JSON record with an `errorMessage`. */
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
