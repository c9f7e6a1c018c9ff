import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getRequestListener, type HttpBindings } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { MiddlewareHandler } from 'hono';
import { pageFolder } from './buildPage';
import { createServices } from './services/server';

type Options = {
  /** 0 picks any free port. */
  port: number;
  /** "0.0.0.0" lets other devices open the page. By default only this one can: the mock services are unprotected. */
  host?: string;
  worldFile?: string;
  /** Serves the page from its sources, with hot reload, instead of the built page. */
  hot?: boolean;
};

/** Serves the page and the mock services from the same origin, which avoids CORS. */
export async function serve(options: Options): Promise<{ address: string; close(): void }> {
  const { port, host = '127.0.0.1', worldFile, hot } = options;
  const app = createServices({ worldFile });
  const server = createServer(getRequestListener(app.fetch));
  // Browsers resend a request if a reused connection breaks, which would carry out twice what a fault has dropped.
  server.maxRequestsPerSocket = 1;
  app.use(hot ? await hotPage(server) : serveStatic({ root: pageFolder }));

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, host, resolve);
  });
  const address = server.address() as AddressInfo;
  return {
    // On Windows, browsers try the IPv6 address of "localhost" first, which delays each request by 300 ms.
    address: `http://127.0.0.1:${address.port}`,
    close() {
      server.close();
      server.closeAllConnections();
    },
  };
}

async function hotPage(server: Server): Promise<MiddlewareHandler<{ Bindings: HttpBindings }>> {
  const { createServer: createPageServer } = await import('vite');
  const vite = await createPageServer({ appType: 'mpa', server: { middlewareMode: true, hmr: { server } } });
  return async ({ env }) => {
    vite.middlewares(env.incoming, env.outgoing);
    return RESPONSE_ALREADY_SENT;
  };
}
