import { getFailureMessage } from '~/state/getFailureMessage';

/** What both kinds of events offer: those of the application, and those that go by way of the list SDK. */
export type OutcomeEvent = { recordSuccess(): unknown; recordFailure(error: string): unknown };

type OutcomeOptions<Result> = {
  /** Facts that only the outcome brings. */
  onSuccess?: (result: Result) => void;
  /** Told of a failure that has no text of its own. */
  defaultMessage?: string;
  /** What the event tells in place of the failure's own text. */
  mapMessage?: (failure: string) => string;
};

/**
 * Takes a step and ends its event by how that went. Nobody waits for the event. The step's result, or its failure, goes on
 * to the caller.
 */
export async function recordOutcome<Result>(
  event: OutcomeEvent,
  step: () => Promise<Result>,
  { onSuccess, defaultMessage = '', mapMessage = (text) => text }: OutcomeOptions<Result> = {},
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

/** For an event that is on its way: whether it arrives is the sinks' concern. */
export const ignoreResult = (recorded: unknown) => void Promise.resolve(recorded).catch(() => undefined);

/** Without a failure it tells of a success. */
export function endEvent(event: OutcomeEvent, failure?: string): void {
  ignoreResult(failure === undefined ? event.recordSuccess() : event.recordFailure(failure));
}
