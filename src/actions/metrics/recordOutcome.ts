import { getFailureMessage } from '~/state/getFailureMessage';

/** Fits both the app's own events and those of the list SDK. */
export type OutcomeEvent = { recordSuccess(): unknown; recordFailure(error: string): unknown };

type OutcomeOptions<Result> = {
  /** Adds properties that are known only after a success. */
  onSuccess?: (result: Result) => void;
  /** Recorded for a failure without a message. */
  defaultMessage?: string;
  /** Replaces the failure's message in the event. */
  mapMessage?: (failure: string) => string;
};

/** Runs a step and records its success or failure. Settles like the step, without waiting for the event. */
export async function recordOutcome<Result>(
  event: OutcomeEvent,
  step: () => Promise<Result>,
  { onSuccess, defaultMessage = '', mapMessage = (message) => message }: OutcomeOptions<Result> = {},
): Promise<Result> {
  let result: Result;
  try {
    result = await step();
  } catch (failure) {
    endEvent(event, mapMessage(getFailureMessage(failure) ?? defaultMessage));
    throw failure;
  }
  onSuccess?.(result);
  endEvent(event);
  return result;
}

/** Ignores the result of a `record…` call, which may be a promise that rejects. */
export const ignoreResult = (recorded: unknown) => void Promise.resolve(recorded).catch(() => undefined);

/** Records a success if `failure` is `undefined`. */
export function endEvent(event: OutcomeEvent, failure?: string): void {
  ignoreResult(failure === undefined ? event.recordSuccess() : event.recordFailure(failure));
}
