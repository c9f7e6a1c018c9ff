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
import { Refusal, refuseV1, refuseV2 } from './refusal';
import { createMatcher, type Service } from './route';
import { accountRoutes, openAccountRoutes } from './routes/account';
import { addressRoutes, newAddressRoutes } from './routes/addresses';
import { adRoutes } from './routes/ads';
import { cartRoutes } from './routes/cart';
import { completionRoutes } from './routes/completion';
import { placeRoutes } from './routes/places';
import { defaultProfileRoutes, profileRoutes } from './routes/profiles';
import { sharedListPages } from './routes/sharedListPages';
import { openSharingRoutes, sharingRoutes } from './routes/sharing';
import { siteRoutes } from './routes/site';
import { listRoutesV1 } from './routes/v1';
import { listRoutesV2 } from './routes/v2';
import { type ServiceAnswer, type ServiceRequest, type Surroundings, text, type VisitorCall } from './wire';
import { find, type World } from './world';

/** The first base that fits answers. A further service is one more entry, with its routes in a file of their own. */
const services: readonly Service[] = [
  { base: '/norrashoppinglists/api/v2/', refuse: refuseV2, routes: listRoutesV2 },
  {
    base: '/norrashoppinglists/api/',
    refuse: refuseV1,
    routes: { ...listRoutesV1, ...sharingRoutes, ...placeRoutes, ...accountRoutes },
    openRoutes: { ...openSharingRoutes, ...openAccountRoutes },
  },
  { base: '/rodidireraz/', refuse: refuseV1, routes: {}, openRoutes: siteRoutes },
  { base: '/api/2017/', refuse: refuseV1, routes: {}, openRoutes: completionRoutes },
  { base: '/ravik/', refuse: refuseV1, routes: profileRoutes },
  { base: '/nsl/profile/', refuse: refuseV1, routes: defaultProfileRoutes },
  { base: '/nsl/live/', refuse: refuseV1, routes: {}, openRoutes: sharedListPages },
  { base: '/gp/', refuse: refuseV1, routes: {}, openRoutes: addressRoutes },
  { base: '/portal-migration/vq/orbel/', refuse: refuseV1, routes: {}, openRoutes: newAddressRoutes },
  { base: '/norradisplayad/apis/', refuse: refuseV1, routes: adRoutes },
  { base: '/clm/', refuse: refuseV1, routes: {}, openRoutes: cartRoutes },
];

const matchers = services.map((service) => ({ ...service, match: createMatcher(service) }));

export const isServicePath = (path: string): boolean => services.some(({ base }) => path.startsWith(base));

export function handle(world: World, request: ServiceRequest, { now, newId }: Surroundings): ServiceAnswer {
  const service = matchers.find(({ base }) => request.path.startsWith(base));
  if (!service) return text('Not Found', 404);
  try {
    const { name, ids, answer } = service.match(request.method, request.path.slice(service.base.length));
    world.requests[name] = (world.requests[name] ?? 0) + 1;
    const customerId = find(world.tokens, request.headers['x-crv-access-token'] ?? '');
    const call: VisitorCall = { world, now: now(), newId, request, customerId };
    if (answer.isOpen) return answer.route(call, ...ids);
    if (customerId === undefined) throw new Refusal('notSignedIn', 'The access token is missing or no longer good');
    return answer.route({ ...call, customerId }, ...ids);
  } catch (error) {
    if (error instanceof Refusal) return service.refuse(error);
    throw error;
  }
}
