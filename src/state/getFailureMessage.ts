/**
 * The text by which a failure is told apart: the queue of changes fails with an error or with the plain text. Anything
 * else has none.
 */
export function getFailureMessage(failure: unknown): string | undefined {
  if (failure instanceof Error) return failure.message;
  return typeof failure === 'string' ? failure : undefined;
}
