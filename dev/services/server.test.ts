// @vitest-environment node
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import { ann } from './people';
import { createServices } from './server';
import { ANNS_LIST } from './testClients';

const API = '/norrashoppinglists/api/';

function createTestServer(worldFile?: string) {
  const app = createServices({ ...(worldFile && { worldFile }), clock: { now: () => 5000 } });
  const send = async (method: string, url: string, body?: unknown) => {
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    const headers = { 'x-crv-access-token': ann.accessToken };
    const response = await app.request(url, { method, headers, ...(body !== undefined && { body: text }) });
    const isJson = response.headers.get('content-type')?.startsWith('application/json');
    return { status: response.status, body: isJson ? await response.json() : await response.text() };
  };
  const add = (value: string) => send('POST', `${API}addlistitem/${ANNS_LIST}`, { value });
  const names = async () => {
    const { body } = await send('GET', '/dev/world');
    return Object.values<{ name: string }>(body.lists[ANNS_LIST].items).map(({ name }) => name);
  };
  return { send, add, names };
}

const folders: string[] = [];
afterEach(() => {
  for (const folder of folders.splice(0)) rmSync(folder, { recursive: true });
});
function createTestFile() {
  const folder = mkdtempSync(path.join(tmpdir(), 'services-'));
  folders.push(folder);
  return path.join(folder, 'data', 'world.json');
}

test('keeps the lists after a restart, and starts with the standard world if the file is damaged', async () => {
  const file = createTestFile();
  const server = createTestServer(file);
  await server.send('POST', '/dev/reset', { world: 'empty' });
  await server.add('Milk');
  await vi.waitFor(async () => expect(await createTestServer(file).names()).toEqual(['Milk']));
  writeFileSync(file, '{"lists": 7');
  expect(await createTestServer(file).names()).toContain('Whole milk');
});

test('a reset accepts a name, or an object that the standard world completes', async () => {
  const server = createTestServer();
  await server.send('POST', '/dev/reset', { world: 'empty' });
  await server.add('Milk');
  const { body: world } = await server.send('GET', '/dev/world');
  await server.send('POST', '/dev/reset');
  expect(await server.names()).toContain('Sourdough loaf');
  await server.send('POST', '/dev/reset', { world: { lists: world.lists } });
  expect(await server.names()).toEqual(['Milk']);
  for (const body of [{ world: 'nowhere' }, '{broken', []]) {
    expect((await server.send('POST', '/dev/reset', body)).status).toBe(400);
  }
  expect(await server.names()).toEqual(['Milk']);
});

test('lists all requests, oldest first, until they are cleared', async () => {
  const server = createTestServer();
  await server.add('Milk');
  await server.send('POST', `${API}v2/lists/SHOP/items/fetch?limit=50`, '{broken');
  expect((await server.send('GET', '/dev/requests')).body).toMatchObject([
    {
      method: 'POST',
      path: `${API}addlistitem/${ANNS_LIST}`,
      query: {},
      body: { value: 'Milk' },
      status: 200,
      at: 5000,
    },
    { query: { limit: '50' }, headers: { 'x-crv-access-token': ann.accessToken }, body: '{broken', status: 400 },
  ]);
  await server.send('DELETE', '/dev/requests');
  expect((await server.send('GET', '/dev/requests')).body).toEqual([]);
});

const lost = 'lost';
test.each([
  [
    'replace the response without carrying out the request',
    { status: 500, body: 'DependencyFailure' },
    [500, 'DependencyFailure'],
    false,
  ],
  ['return an error of the v2 API', { status: 400, body: { errorType: 'X' } }, [400, { errorType: 'X' }], false],
  ['drop the request', { drop: true }, lost, false],
  ['carry out the request and lose the response', { afterEffect: true }, lost, true],
  [
    'carry out the request and report a failure',
    { afterEffect: true, status: 500, body: 'UnknownFailure' },
    [500, 'UnknownFailure'],
    true,
  ],
  ['delay the response', { delayMs: 10 }, [200, expect.objectContaining({ value: 'Milk' })], true],
])('a fault can %s', async (_, fault, expected, isCarriedOut) => {
  const server = createTestServer();
  await server.send('POST', '/dev/reset', { world: 'empty' });
  await server.send('POST', '/dev/faults', { route: 'addlistitem', times: 1, ...fault });
  const outcome = await server.add('Milk').then(
    ({ status, body }) => [status, body],
    () => lost,
  );
  expect(outcome).toEqual(expected);
  expect(await server.names()).toEqual(isCarriedOut ? ['Milk'] : []);
  expect((await server.add('Tea')).status).toBe(200);
});

test('a fault without `times` lasts until all faults are deleted; invalid faults are rejected', async () => {
  const server = createTestServer();
  await server.send('POST', '/dev/faults', { route: 'addlistitem', status: 401, body: 'AuthenticationFailure' });
  expect([await server.add('Milk'), await server.add('Milk')].map(({ status }) => status)).toEqual([401, 401]);
  await server.send('DELETE', '/dev/faults');
  expect((await server.add('Milk')).status).toBe(200);
  for (const fault of [{ status: 500 }, { route: '', status: 99 }, { route: '', dealyMs: 10 }]) {
    expect((await server.send('POST', '/dev/faults', fault)).status).toBe(400);
  }
});
