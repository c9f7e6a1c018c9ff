import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { CALL_OSTREL } from '~/sdk/metrics/metricsConstants';
import { isAnotherCustomer } from '~/state/auth';
import type { QueuedMetric } from '~/state/metric';
import { createILogEventRequest, createIOstrelRequest } from './sinkRecords';

export type PublishResult = {
  /** The event, marked with the sinks that have accepted it. */
  readonly event: QueuedMetric;
  /** Set if a sink has failed. */
  readonly failure?: { readonly reason: unknown } | undefined;
};

/** Sends an event to the sinks that haven't accepted it yet. */
export const publishBI =
  (event: QueuedMetric): AppThunk<Promise<PublishResult>> =>
  async (_, getState, { listService, listApi, kova, appSession }) => {
    async function sendToQuarn() {
      if (!event.isPublishDone) await listService.logEvents(createILogEventRequest(event));
    }
    async function sendToOstrel() {
      if (event.isPublishOstrelDone || !featureStore().isPublishToAmplitudeEnabled(getState())) return;
      // Unlike Quarn, Ostrel requires an access token, and only the current customer has one.
      if (isAnotherCustomer(getState(), event.metricData.directedId)) return;
      await listApi.publishOstrel(createIOstrelRequest(event, appSession.getSessionData()), kova.start(CALL_OSTREL));
    }
    const quarn = await catchFailure(sendToQuarn);
    const ostrel = await catchFailure(sendToOstrel);
    return { event: { ...event, isPublishDone: !quarn, isPublishOstrelDone: !ostrel }, failure: quarn ?? ostrel };
  };

const catchFailure = (send: () => Promise<void>): Promise<PublishResult['failure']> =>
  send().then(
    () => undefined,
    (reason) => ({ reason }),
  );
