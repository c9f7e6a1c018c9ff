/**
 * Returns the message that callers compare. The activity queue rejects with an error or with the plain message. Returns
 * `undefined` for anything else.
 */
export function getFailureMessage(failure: unknown): string | undefined {
  if (failure instanceof Error) return failure.message;
  return typeof failure === 'string' ? failure : undefined;
}
