/** The stand-in services at the other end of a network that a test or a seed steers. */
import type { Fetch, HttpRequest } from '~/sdk/http/fetch';
import { handle, isServicePath } from '../services/handle';
import { bodyText, queryOf, type ServiceAnswer, type ServiceRequest, text } from '../services/wire';
import type { World } from '../services/world';
import { worlds } from '../services/worlds';
import type { VirtualTime } from './virtualTime';

export type Weather = {
  /** Milliseconds to the service, and back. */
  there: number;
  back: number;
  /** The request never arrives. */
  isLost?: boolean;
  /** The service carries the request out, and nobody hears of it. */
  isAnswerLost?: boolean;
  /** What the service says instead of carrying it out. */
  refusal?: ServiceAnswer;
};

/** Requests that carry events, not lists. */
export const isSink = ({ path }: ServiceRequest): boolean =>
  path.endsWith('logevents') || path.endsWith('publishamplitude');

export class SimulatedServices {
  readonly world: World;
  private ids = 0;

  constructor(readonly time: VirtualTime) {
    this.world = worlds.empty(this.surroundings);
  }

  readonly surroundings = { now: () => this.time.now, newId: () => `id-${(++this.ids).toString(36)}` };

  /** What the service makes of a request at this moment. */
  answer(request: ServiceRequest): ServiceAnswer {
    // Events are only counted: a history would spend half its time on them.
    if (isSink(request)) return text('OK');
    return handle(this.world, request, this.surroundings);
  }

  /** A `fetch` whose every request meets its own weather. `onAnswer` learns whether an answer has reached anybody. */
  createFetch(
    getWeather: (request: ServiceRequest) => Weather,
    onRequest?: (request: ServiceRequest, answer: ServiceAnswer) => void,
    onAnswer?: (request: ServiceRequest, answer: ServiceAnswer, isHeard: boolean) => void,
  ): Fetch {
    return async (url, options) => {
      const request = readRequest(url, options);
      const { there, back, isLost, isAnswerLost, refusal } = getWeather(request);
      let isGivenUp = false;
      options.signal?.addEventListener('abort', () => {
        isGivenUp = true;
      });
      await this.time.sleep(there);
      // A request that was cancelled before it arrived never does.
      if (isLost || isGivenUp) return this.fail(back);
      const answer = refusal ?? this.answer(request);
      onRequest?.(request, answer);
      const body = bodyText(answer);
      await this.time.sleep(back);
      onAnswer?.(request, answer, !isAnswerLost && !isGivenUp);
      return isAnswerLost ? this.fail(0) : asResponse(answer, body);
    };
  }

  private async fail(after: number): Promise<never> {
    await this.time.sleep(after);
    throw new TypeError('Network request failed');
  }
}

function readRequest(url: string, { method, headers, body }: HttpRequest): ServiceRequest {
  const { pathname, searchParams } = new URL(url);
  if (!isServicePath(pathname)) throw new Error(`No service answers ${url}`);
  const lowerCase = Object.fromEntries(Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]));
  const parsed = body === undefined ? undefined : JSON.parse(body);
  return { method, path: pathname, query: queryOf(searchParams), headers: lowerCase, body: parsed };
}

const asResponse = ({ status, headers }: ServiceAnswer, body: string) => ({
  ok: status >= 200 && status < 300,
  status,
  headers: { get: (name: string) => headers[name.toLowerCase()] ?? null },
  text: async () => body,
});
