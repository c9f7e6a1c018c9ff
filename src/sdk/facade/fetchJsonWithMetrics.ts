import type { SdkTools } from '~/sdk/config/tools';
import { type FetchJsonOptions, fetchJsonWithRetry } from '~/sdk/http/fetchJsonWithRetry';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';

/** The dashboards search for a message with exactly this many spaces. */
const GAP = ' '.repeat(25);

type FetchWithMetricsOptions = Pick<FetchJsonOptions, 'label' | 'url' | 'prepare'> & {
  readonly counterName: string;
  readonly recorder: SDKMetricEventRecorder;
};

/** Sends a request of the SDK's two clients for online shopping. Each attempt is counted separately. */
export const fetchJsonWithMetrics = (tools: SdkTools, { counterName, recorder, ...request }: FetchWithMetricsOptions) =>
  fetchJsonWithRetry(tools, {
    ...request,
    messages: { timedOut: `hit${GAP}timeout`, noResponse: 'hit max retry' },
    method: 'GET',
    attempts: 2,
    timeout: 10_000,
    acceptedStatus: [200],
    measure() {
      const counter = tools.kova.start(counterName);
      return (failure) => {
        counter.recordStatus(failure === undefined);
        const recorded = failure === undefined ? recorder.recordSuccess() : recorder.recordFailure(failure);
        recorded.catch(() => undefined);
      };
    },
  });
