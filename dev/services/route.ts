import type { Call, PublicCall, ServiceResponse } from './http';
import { ServiceError } from './serviceError';

/** Handlers by route, such as "POST addlistitem/*". Each `*` stands for an id, which the handler gets decoded. */
export type Routes<C = Call> = Readonly<Record<string, (call: C, ...ids: string[]) => ServiceResponse>>;

export type Service = {
  /** What all its paths start with, including the slash before the route. */
  base: string;
  toErrorResponse(error: ServiceError): ServiceResponse;
  /** Rejected without a valid access token. */
  routes: Routes;
  /** Also run without an access token, and check access themselves. */
  publicRoutes?: Routes<PublicCall>;
};

export type Match = { ids: string[]; handler: RouteHandler };
type RouteHandler = { isPublic: false; route: Routes[string] } | { isPublic: true; route: Routes<PublicCall>[string] };
type Entry = { segments: readonly string[]; handler: RouteHandler };

/** Indexes the routes by method and number of segments, so that each request is compared with only a few. */
export function createMatcher({ routes, publicRoutes = {} }: Service): (method: string, path: string) => Match {
  const entries = new Map<string, Entry[]>();
  const add = (name: string, handler: RouteHandler) => {
    const [method = '', pattern = ''] = name.split(' ');
    const segments = pattern.split('/');
    const key = `${method} ${segments.length}`;
    entries.set(key, [...(entries.get(key) ?? []), { segments, handler }]);
  };
  for (const [name, route] of Object.entries(routes)) add(name, { isPublic: false, route });
  for (const [name, route] of Object.entries(publicRoutes)) add(name, { isPublic: true, route });

  return (method, path) => {
    const segments = path.split('/');
    if (segments.at(-1) === '') segments.pop();
    const entry = entries
      .get(`${method} ${segments.length}`)
      ?.find((candidate) => candidate.segments.every((part, index) => part === '*' || part === segments[index]));
    if (!entry) throw new ServiceError('invalidInput', `Unknown operation: ${method} ${path}`);
    const ids = segments.filter((_, index) => entry.segments[index] === '*').map(decode);
    return { ids, handler: entry.handler };
  };
}

function decode(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    throw new ServiceError('invalidInput', `Invalid percent-encoding: ${segment}`);
  }
}
