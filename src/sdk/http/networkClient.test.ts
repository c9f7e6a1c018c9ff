import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createSdkDevice } from '../../../dev/testing/sdkDevice';
import type { HttpResponse } from './fetch';
import type { Attempts } from './fetchWithBody';
import { mayHaveSucceeded } from './requestError';

beforeEach(() => void vi.useFakeTimers());

type Outcome = HttpResponse | 'drop' | 'hang';
const json = (body: string, status = 200) =>
  new Response(body, { status, headers: { 'Content-Type': 'application/json;charset=utf-8' } });
const text = (body: string, status = 200) => new Response(body, { status, headers: { 'Content-Type': 'text/plain' } });

/** Sends a request to a service with these outcomes, one for each attempt, and resolves to the result. */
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
    (error) => ({ message: error.message, mayHaveSucceeded: mayHaveSucceeded(error) }),
  );
  const start = Date.now();
  await vi.runAllTimersAsync();
  return { ...(await result), requests: device.sent, counters: device.counters, took: Date.now() - start };
}

describe('a response', () => {
  test.each<[string, HttpResponse, object]>([
    ['is parsed if it is JSON', json('{"a":1}'), { value: { a: 1 } }],
    ['is undefined if the body is empty, even if it should be JSON', json(''), { value: undefined }],
    ['stays a string if it is plain text, even if that looks like JSON', text('{"a":1}'), { value: '{"a":1}' }],
    [
      'rejects with the body of an error status',
      text('AuthenticationFailure', 401),
      { message: 'AuthenticationFailure' },
    ],
    ['rejects with an object as compact JSON', json('{ "errorType": "X" }', 400), { message: '{"errorType":"X"}' }],
    ['rejects with a JSON string, without its quotes', json('"InputFailure"', 400), { message: 'InputFailure' }],
    ['rejects with an HTML page, even if it should be JSON', json('<html>', 401), { message: '<html>' }],
    ['rejects with a number', json('7', 500), { message: '7' }],
    ['rejects with null', json('null', 500), { message: 'null' }],
    ['rejects with an empty string if the body is empty', json('', 500), { message: '' }],
  ])('%s', async (_, response, expected) => {
    const { requests, counters, ...result } = await send([response]);
    expect(result).toMatchObject(expected);
    expect(requests).toHaveLength(1);
    expect(counters).toEqual({ [response.ok ? 'op.Success' : 'op.Failure']: 1 });
  });

  test('with invalid JSON leaves the outcome of a success unknown', async () => {
    expect(await send([json('{"a":')])).toMatchObject({ mayHaveSucceeded: true });
    expect(await send([json('<html>', 502)])).toMatchObject({ mayHaveSucceeded: false });
  });
});

describe('without a response', () => {
  test.each<[string, readonly Outcome[], object]>([
    ['a lost connection is retried', ['drop', json('1')], { value: 1, took: 100, counters: { 'op.Success': 1 } }],
    ['a timeout is retried', ['hang', json('1')], { value: 1, took: 10_100 }],
    [
      'there are only two attempts',
      ['drop', 'drop', json('1')],
      { message: 'NetworkFailure', mayHaveSucceeded: true, took: 100 },
    ],
    [
      'both attempts can time out',
      ['hang', 'hang'],
      { message: 'NetworkFailure', took: 20_100, counters: { 'op.Failure': 1 } },
    ],
    [
      'a rejected retry leaves the outcome unknown',
      ['drop', text('No', 400)],
      { message: 'No', mayHaveSucceeded: true },
    ],
  ])('%s', async (_, outcomes, expected) => {
    const result = await send(outcomes);
    expect(result).toMatchObject(expected);
    expect(result.requests).toHaveLength(2);
  });

  test('a request that timed out is aborted', async () => {
    const { requests } = await send(['hang', json('1')]);
    expect(requests.map(({ signal }) => signal?.aborted)).toEqual([true, false]);
  });

  test('a creation is sent only once', async () => {
    const { requests, ...result } = await send(['hang', json('1')], 1);
    expect(result).toMatchObject({ message: 'NetworkFailure', mayHaveSucceeded: true });
    expect(requests).toHaveLength(1);
  });
});
