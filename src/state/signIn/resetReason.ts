/** Why the stored lists were deleted. */
export const ResetReason = {
  DIRECTED_ID_CHANGED: 'DirectedIdChanged',
  NOT_VALID_DIRECTED_ID: 'NotValidDirectedId',
  LAST_AUTH_TIME: 'LastAuthTime',
} as const;
export type ResetReason = (typeof ResetReason)[keyof typeof ResetReason];
