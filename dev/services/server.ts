import path from 'node:path';
import type { HttpBindings } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { type Context, Hono } from 'hono';
import type { Clock } from '~/platform/interfaces';
import { renderProductSvg } from '../images/productImages';
import { type Fault, getFaultResponse, readFault, takeFault } from './faults';
import { handle, isServicePath } from './handle';
import { bodyText, type Dependencies, queryOf, type ServiceRequest, type ServiceResponse } from './http';
import { isRecord } from './reading';
import { find, type World } from './world';
import { createSaver, loadWorld } from './worldFile';
import { completeWorld, worlds } from './worlds';

type Env = { Bindings: Partial<HttpBindings> };

/** `status` is 0 until the response is sent, and stays 0 if it is lost. */
export type RecordedRequest = ServiceRequest & { status: number; at: number };

export type ServicesOptions = { worldFile?: string; clock?: Clock };

/** Serves the mock services, and the requests under `/dev` that steer them. The caller can add all other paths. */
export function createServices({ worldFile, clock = { now: Date.now } }: ServicesOptions = {}): Hono<Env> {
  const dependencies = { now: () => clock.now(), newId: () => crypto.randomUUID() };
  let world = (worldFile && completeWorld(loadWorld(worldFile), dependencies)) || worlds.standard(dependencies);
  let requests: RecordedRequest[] = [];
  let faults: Fault[] = [];
  const save = worldFile ? createSaver(worldFile, () => world) : () => {};
  const app = new Hono<Env>();

  app.use(async (context, next) => {
    const { pathname, searchParams } = new URL(context.req.url);
    if (!isServicePath(pathname)) return next();
    const request: RecordedRequest = {
      method: context.req.method,
      path: pathname,
      query: queryOf(searchParams),
      headers: context.req.header(),
      body: parse(await context.req.text()),
      status: 0,
      at: clock.now(),
    };
    requests.push(request);
    const response = await respondWithFaults(request);
    if (!response) return dropConnection(context);
    request.status = response.status;
    return new Response(bodyText(response) || null, response);
  });

  async function respondWithFaults(request: ServiceRequest): Promise<ServiceResponse | undefined> {
    const fault = takeFault(faults, request.path);
    if (fault?.delayMs) await new Promise((resolve) => setTimeout(resolve, fault.delayMs));
    const replacement = fault && getFaultResponse(fault);
    if (replacement && !fault.afterEffect) return replacement.response;
    const response = handle(world, request, dependencies);
    save();
    return replacement ? replacement.response : response;
  }

  app.post('/dev/reset', async (context) => {
    const next = readWorld(parse(await context.req.text()), dependencies);
    if (!next) return context.text(`Expected {world?: an object or one of ${Object.keys(worlds).join(', ')}}`, 400);
    world = next;
    save();
    return context.json({});
  });
  app.get('/dev/world', (context) => context.json(world));
  app.get('/dev/requests', (context) => context.json(requests));
  app.delete('/dev/requests', (context) => {
    requests = [];
    return context.json({});
  });
  app.post('/dev/faults', async (context) => {
    const fault = readFault(parse(await context.req.text()));
    if (!fault) return context.text('Expected {route, times?, status?, body?, delayMs?, drop?, afterEffect?}', 400);
    faults.push(fault);
    return context.json({});
  });
  app.delete('/dev/faults', (context) => {
    faults = [];
    return context.json({});
  });

  // The media service: product images, and all others that are not bundled with the app.
  const root = path.join(import.meta.dirname, 'media');
  const images = serveStatic({ root });
  app.use('/brands/*', images);
  app.use('/stores/*', images);
  // Find the other images by file name alone: the URLs that are set in the app can have any path.
  const fileNameOf = (address: string) => path.posix.basename(address);
  app.get('*', serveStatic({ root: path.join(root, 'shopping-list'), rewriteRequestPath: fileNameOf }));
  app.get('*', async (context, next) => {
    const image = renderProductSvg(fileNameOf(context.req.path));
    return image ? context.body(image, 200, { 'Content-Type': 'image/svg+xml' }) : next();
  });

  app.onError((error, context) => {
    if (error instanceof ResponseLostError) throw error;
    console.error(error);
    return context.text('UnknownFailure', 500);
  });
  return app;
}

function readWorld(body: unknown = {}, dependencies: Dependencies): World | undefined {
  if (!isRecord(body)) return undefined;
  const { world = 'standard' } = body;
  if (typeof world !== 'string') return completeWorld(world, dependencies);
  return find<(typeof worlds)[keyof typeof worlds]>(worlds, world)?.(dependencies);
}

/** Returns invalid JSON unchanged: the services reject it like any other wrong body. */
function parse(body: string): unknown {
  if (body === '') return undefined;
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
}

class ResponseLostError extends TypeError {}

/** Breaks the connection. Without one, if called in the same process, throws the error that `fetch` would throw. */
function dropConnection({ env }: Context<Env>): Response {
  if (!env?.incoming) throw new ResponseLostError('fetch failed');
  env.incoming.socket.destroy();
  return RESPONSE_ALREADY_SENT;
}
