import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { CALL_OSTREL } from '~/sdk/metrics/metricsConstants';
import { isAnotherCustomer } from '~/state/auth';
import type { QueuedMetric } from '~/state/metric';
import { createILogEventRequest, createIOstrelRequest } from './sinkRecords';

export type PublishResult = {
  /** The event as it stands now: a sink that has taken it does not get it again. */
  readonly event: QueuedMetric;
  /** Why a sink did not take it. */
  readonly failure?: { readonly reason: unknown } | undefined;
};

/** Offers an event to the sinks that still need it. */
export const publishBI =
  (event: QueuedMetric): AppThunk<Promise<PublishResult>> =>
  async (_, getState, { listService, listApi, kova, appSession }) => {
    async function sendToQuarn() {
      if (!event.isPublishDone) await listService.logEvents(createILogEventRequest(event));
    }
    async function sendToOstrel() {
      if (event.isPublishOstrelDone || !featureStore().isPublishToAmplitudeEnabled(getState())) return;
      // Unlike Quarn it wants a token, and there is only that of the customer who is here now.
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
