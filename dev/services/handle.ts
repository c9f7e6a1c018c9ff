/**
 * All mock services in one synchronous function, without HTTP:
 *
 *     const dependencies = { now: () => time, newId: () => `id-${++ids}` };
 *     const world = worlds.standard(dependencies);
 *     const headers = { 'x-crv-access-token': ann.accessToken };
 *     const request = { method: 'GET', path: '/norrashoppinglists/api/getlistitems', query: {}, headers };
 *     const response = handle(world, request, dependencies);
 *
 * Changes the world in place. The same world, requests, times and ids give the same responses, so a simulation can
 * run hundreds of thousands of requests in one process and repeat them from a seed.
 *
 * A response may share objects with the world. Pass it through `bodyText`, as a network would, before handing it to
 * code that could change it.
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

/**
 * The first matching base handles a request, so the v2 API comes before v1, whose base is shorter. To add a service,
 * add an entry here and a file for its routes.
 */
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
    const { ids, handler } = service.match(request.method, request.path.slice(service.base.length));
    const customerId = find(world.tokens, request.headers['x-crv-access-token'] ?? '');
    const call: PublicCall = { world, now: now(), newId, request, customerId };
    if (handler.isPublic) return handler.route(call, ...ids);
    if (customerId === undefined) throw new ServiceError('notSignedIn', 'The access token is missing or expired');
    return handler.route({ ...call, customerId }, ...ids);
  } catch (error) {
    if (error instanceof ServiceError) return service.toErrorResponse(error);
    throw error;
  }
}
