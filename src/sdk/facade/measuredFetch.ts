import type { SdkTools } from '../config/tools';
import { type LabelledRequest, labelledFetch } from '../http/labelledFetch';
import type { SDKMetricEventRecorder } from '../metrics/sdkMetricEventRecorder';

/** So wide is the gap in the text that the dashboards look for. */
const GAP = ' '.repeat(25);

type MeasuredRequest = Pick<LabelledRequest, 'label' | 'url' | 'prepare'> & {
  readonly counterName: string;
  readonly recorder: SDKMetricEventRecorder;
};

/** What the SDK's two clients for online shopping send. Each attempt is counted by itself. */
export const measuredFetch = (tools: SdkTools, { counterName, recorder, ...request }: MeasuredRequest) =>
  labelledFetch(tools, {
    ...request,
    texts: { tooLate: `hit${GAP}timeout`, unanswered: 'hit max retry' },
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
