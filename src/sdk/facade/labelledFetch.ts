import type { KOVARecorder } from '../config/kovaRecorder';
import type { SdkTools } from '../config/tools';
import { exchange } from '../http/exchange';
import type { HttpRequest } from '../http/fetch';
import { messageOf } from '../http/requestError';
import { retry, wait, withTimeout } from '../http/timing';
import type { SDKMetricEventRecorder } from '../metrics/sdkMetricEventRecorder';

const TIMEOUT = 10_000;
const PAUSE = 100;
/** So wide is the gap in the text that the dashboards look for. */
const GAP = ' '.repeat(25);

export type LabelledRequest = {
  /** Begins the texts of all failures. */
  label: string;
  url: string;
  /** Called for each attempt. */
  prepare(): Promise<Omit<HttpRequest, 'method'>>;
  counterName: string;
  recorder: SDKMetricEventRecorder;
};

class TransportFailure extends Error {}

/**
 * The request of the two clients that online shopping uses. A request that nobody answered goes out once more; all else
 * fails at once. One that takes too long is given up but goes on, and reports its outcome when it ends.
 */
export async function labelledFetch(
  tools: Pick<SdkTools, 'fetch' | 'timers' | 'kova'>,
  { label, url, prepare, counterName, recorder }: LabelledRequest,
): Promise<unknown> {
  const method = 'GET';

  async function send(request: HttpRequest, counter: KOVARecorder) {
    try {
      const answer = await exchange(tools.fetch, url, request).catch((error) => {
        throw new TransportFailure(messageOf(error));
      });
      if (answer.status !== 200) throw new Error(`${label}#fetch failure when calling ${method} ${url}`);
      counter.recordStatus(true);
      recorder.recordSuccess().catch(() => undefined);
      return JSON.parse(answer.text) as unknown;
    } catch (error) {
      counter.recordStatus(false);
      recorder.recordFailure(messageOf(error)).catch(() => undefined);
      throw error;
    }
  }

  const attempt = async () => {
    const counter = tools.kova.start(counterName);
    const request = { method, ...(await prepare()) };
    const tooLate = () => new Error(`${label}#fetch hit${GAP}timeout of ${TIMEOUT} when calling ${method} ${url}`);
    return withTimeout(tools.timers, send(request, counter), TIMEOUT, tooLate);
  };

  try {
    const isFirstUnanswered = (error: unknown, number: number) => error instanceof TransportFailure && number === 1;
    return await retry(attempt, isFirstUnanswered, () => wait(tools.timers, PAUSE));
  } catch (error) {
    if (!(error instanceof TransportFailure)) throw error;
    throw new Error(`${label}#fetch hit max retry - ${method} ${url} ${error.message}.`);
  }
}
