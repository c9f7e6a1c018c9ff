import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createSdkDevice } from '../../../dev/testing/sdkDevice';
import type { HttpResponse } from './fetch';
import type { Attempts } from './fetchWithBody';
import { isOutcomeUnknown } from './requestError';

beforeEach(() => void vi.useFakeTimers());

type Outcome = HttpResponse | 'drop' | 'hang';
const json = (body: string, status = 200) =>
  new Response(body, { status, headers: { 'Content-Type': 'application/json;charset=utf-8' } });
const text = (body: string, status = 200) => new Response(body, { status, headers: { 'Content-Type': 'text/plain' } });

/** Sends one request against a service that answers so, one outcome after the other, and tells how it ended. */
async function send(outcomes: readonly Outcome[], attempts?: Attempts) {
  const left = [...outcomes];
  const device = createSdkDevice({
    fetch: async () => {
      const outcome = left.shift() ?? 'drop';
      if (outcome === 'drop') throw new TypeError('fetch failed');
      return outcome === 'hang' ? new Promise(() => {}) : outcome;
    },
  });
  const counter = device.tools.kova.start('op');
  const call = device.tools.networkClient.makeCall(
    counter,
    'https://x.example/',
    'PUT',
    'application/json',
    '',
    {},
    {},
    attempts,
  );
  const result = call.then(
    (value) => ({ value }),
    (error) => ({ message: error.message, isOutcomeUnknown: isOutcomeUnknown(error) }),
  );
  const start = Date.now();
  await vi.runAllTimersAsync();
  return { ...(await result), requests: device.sent, counters: device.counters, took: Date.now() - start };
}

describe('an answer', () => {
  test.each<[string, HttpResponse, object]>([
    ['JSON is parsed', json('{"a":1}'), { value: { a: 1 } }],
    ['an empty body is no value, whatever its type', json(''), { value: undefined }],
    ['a text stays a text, also one that looks like JSON', text('{"a":1}'), { value: '{"a":1}' }],
    ['a refusal fails with its text', text('AuthenticationFailure', 401), { message: 'AuthenticationFailure' }],
    ['a refusing record fails as its JSON', json('{ "errorType": "X" }', 400), { message: '{"errorType":"X"}' }],
    ['so does a JSON text, without its quotes', json('"InputFailure"', 400), { message: 'InputFailure' }],
    ['a number', json('7', 500), { message: '7' }],
    ['null', json('null', 500), { message: 'null' }],
    ['and nothing at all', json('', 500), { message: '' }],
  ])('%s', async (_, answer, expected) => {
    const { requests, counters, ...result } = await send([answer]);
    expect(result).toMatchObject(expected);
    expect(requests).toHaveLength(1);
    expect(counters).toEqual({ [answer.ok ? 'op.Success' : 'op.Failure']: 1 });
  });

  test('that cannot be read leaves a success in doubt', async () => {
    expect(await send([json('{"a":')])).toMatchObject({ isOutcomeUnknown: true });
    expect(await send([json('<html>', 502)])).toMatchObject({ isOutcomeUnknown: false });
  });
});

describe('no answer', () => {
  test.each<[string, readonly Outcome[], object]>([
    ['the second attempt counts', ['drop', json('1')], { value: 1, took: 100, counters: { 'op.Success': 1 } }],
    ['also after one that hung', ['hang', json('1')], { value: 1, took: 10_100 }],
    ['two are enough', ['drop', 'drop', json('1')], { message: 'NetworkFailure', isOutcomeUnknown: true, took: 100 }],
    ['both may hang', ['hang', 'hang'], { message: 'NetworkFailure', took: 20_100, counters: { 'op.Failure': 1 } }],
    [
      'a refusal may be the echo of our own success',
      ['drop', text('No', 400)],
      { message: 'No', isOutcomeUnknown: true },
    ],
  ])('%s', async (_, outcomes, expected) => {
    const result = await send(outcomes);
    expect(result).toMatchObject(expected);
    expect(result.requests).toHaveLength(2);
  });

  test('a request that was given up is cancelled', async () => {
    const { requests } = await send(['hang', json('1')]);
    expect(requests.map(({ signal }) => signal?.aborted)).toEqual([true, false]);
  });

  test('a creation goes out once', async () => {
    const { requests, ...result } = await send(['hang', json('1')], 1);
    expect(result).toMatchObject({ message: 'NetworkFailure', isOutcomeUnknown: true });
    expect(requests).toHaveLength(1);
  });
});
