/**
 * All stand-in services in one synchronous function, without HTTP:
 *
 *     const surroundings = { now: () => time, newId: () => `id-${++ids}` };
 *     const world = worlds.standard(surroundings);
 *     const headers = { 'x-crv-access-token': ann.accessToken };
 *     const request = { method: 'GET', path: '/norrashoppinglists/api/getlistitems', query: {}, headers };
 *     const answer = handle(world, request, surroundings);
 *
 * It changes the world in place. The same world, requests, times and ids give the same answers, so a simulation can
 * run hundreds of thousands of requests in one process and repeat them from a seed. An answer may share records with
 * the world: let `bodyText` make a text of it, as a network would, before anyone may write into it.
 */

import { type Dependencies, type PublicCall, type ServiceRequest, type ServiceResponse, text } from './http';
import { createMatcher, type Service } from './route';
import { accountRoutes, publicAccountRoutes } from './routes/account';
import { addressRoutes, newAddressRoutes } from './routes/addresses';
import { adRoutes } from './routes/ads';
import { cartRoutes } from './routes/cart';
import { completionRoutes } from './routes/completion';
import { placeRoutes } from './routes/places';
import { defaultProfileRoutes, profileRoutes } from './routes/profiles';
import { sharedListPages } from './routes/sharedListPages';
import { publicSharingRoutes, sharingRoutes } from './routes/sharing';
import { siteRoutes } from './routes/site';
import { listRoutesV1 } from './routes/v1';
import { listRoutesV2 } from './routes/v2';
import { ServiceError, toErrorResponseV1, toErrorResponseV2 } from './serviceError';
import { find, type World } from './world';

/** The first base that fits answers. A further service is one more entry, with its routes in a file of their own. */
const services: readonly Service[] = [
  { base: '/norrashoppinglists/api/v2/', toErrorResponse: toErrorResponseV2, routes: listRoutesV2 },
  {
    base: '/norrashoppinglists/api/',
    toErrorResponse: toErrorResponseV1,
    routes: { ...listRoutesV1, ...sharingRoutes, ...placeRoutes, ...accountRoutes },
    publicRoutes: { ...publicSharingRoutes, ...publicAccountRoutes },
  },
  { base: '/rodidireraz/', toErrorResponse: toErrorResponseV1, routes: {}, publicRoutes: siteRoutes },
  { base: '/api/2017/', toErrorResponse: toErrorResponseV1, routes: {}, publicRoutes: completionRoutes },
  { base: '/ravik/', toErrorResponse: toErrorResponseV1, routes: profileRoutes },
  { base: '/nsl/profile/', toErrorResponse: toErrorResponseV1, routes: defaultProfileRoutes },
  { base: '/nsl/live/', toErrorResponse: toErrorResponseV1, routes: {}, publicRoutes: sharedListPages },
  { base: '/gp/', toErrorResponse: toErrorResponseV1, routes: {}, publicRoutes: addressRoutes },
  {
    base: '/portal-migration/vq/orbel/',
    toErrorResponse: toErrorResponseV1,
    routes: {},
    publicRoutes: newAddressRoutes,
  },
  { base: '/norradisplayad/apis/', toErrorResponse: toErrorResponseV1, routes: adRoutes },
  { base: '/clm/', toErrorResponse: toErrorResponseV1, routes: {}, publicRoutes: cartRoutes },
];

const matchers = services.map((service) => ({ ...service, match: createMatcher(service) }));

export const isServicePath = (path: string): boolean => services.some(({ base }) => path.startsWith(base));

export function handle(world: World, request: ServiceRequest, { now, newId }: Dependencies): ServiceResponse {
  const service = matchers.find(({ base }) => request.path.startsWith(base));
  if (!service) return text('Not Found', 404);
  try {
    const { name, ids, answer } = service.match(request.method, request.path.slice(service.base.length));
    world.requests[name] = (world.requests[name] ?? 0) + 1;
    const customerId = find(world.tokens, request.headers['x-crv-access-token'] ?? '');
    const call: PublicCall = { world, now: now(), newId, request, customerId };
    if (answer.isPublic) return answer.route(call, ...ids);
    if (customerId === undefined)
      throw new ServiceError('notSignedIn', 'The access token is missing or no longer good');
    return answer.route({ ...call, customerId }, ...ids);
  } catch (error) {
    if (error instanceof ServiceError) return service.toErrorResponse(error);
    throw error;
  }
}
