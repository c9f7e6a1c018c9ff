import { ignoreResult } from '~/actions/metrics/recordOutcome';
import type { AppServices } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';

export const EVENT = {
  FETCH_PROFILES_EVENT: 'Fetch_profiles',
  SELECT_DEFAULT_PROFILE_EVENT: 'Select_default_profile',
  CREATE_PROFILE_EVENT: 'Create_profile',
  PUBLISH_BI_EVENT: 'Publish_BI',
} as const;

/** Counts a step, and each of its requests. Only a failure is recorded as an event, too. */
export function startProfileMetric({ kova, listApi }: Pick<AppServices, 'kova' | 'listApi'>, eventName: string) {
  const counter = kova.start(eventName, undefined, { success: '.SUCCESS', failure: '.FAILURE' });
  const event = listApi.startSDKMetricEvent(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
  const report = (what: string, failure: unknown) =>
    ignoreResult(
      event.recordFailure(what + (failure instanceof Error ? `Error: ${failure.message}` : String(failure))),
    );
  return {
    counter,
    report,
    succeed: () => counter.recordStatus(true),
    fail(what: string, failure: unknown) {
      counter.recordStatus(false);
      report(what, failure);
    },
  };
}
