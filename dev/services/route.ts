import type { Call, PublicCall, ServiceResponse } from './http';
import { ServiceError } from './serviceError';

/** "POST addlistitem/*" → what answers it. A star stands for an id, which is handed over, decoded, behind the call. */
export type Routes<C = Call> = Readonly<Record<string, (call: C, ...ids: string[]) => ServiceResponse>>;

export type Service = {
  /** Where its routes begin, with the slash before them. */
  base: string;
  toErrorResponse(error: ServiceError): ServiceResponse;
  /** For signed-in customers. */
  routes: Routes;
  /** They decide themselves whom they answer. */
  publicRoutes?: Routes<PublicCall>;
};

export type Match = { name: string; ids: string[]; answer: RouteHandler };
type RouteHandler = { isPublic: false; route: Routes[string] } | { isPublic: true; route: Routes<PublicCall>[string] };
type Entry = { name: string; segments: readonly string[]; answer: RouteHandler };

/** Reads the route table once, so that a request meets only the few routes of its method and length. */
export function createMatcher({ routes, publicRoutes = {} }: Service): (method: string, path: string) => Match {
  const entries = new Map<string, Entry[]>();
  const add = (name: string, answer: RouteHandler) => {
    const [method = '', pattern = ''] = name.split(' ');
    const segments = pattern.split('/');
    const key = `${method} ${segments.length}`;
    entries.set(key, [...(entries.get(key) ?? []), { name, segments, answer }]);
  };
  for (const [name, route] of Object.entries(routes)) add(name, { isPublic: false, route });
  for (const [name, route] of Object.entries(publicRoutes)) add(name, { isPublic: true, route });

  return (method, path) => {
    const segments = path.split('/');
    if (segments.at(-1) === '') segments.pop();
    const entry = entries
      .get(`${method} ${segments.length}`)
      ?.find((candidate) => candidate.segments.every((part, index) => part === '*' || part === segments[index]));
    if (!entry) throw new ServiceError('invalidInput', `There is no operation ${method} ${path}`);
    const ids = segments.filter((_, index) => entry.segments[index] === '*').map(decode);
    return { name: entry.name, ids, answer: entry.answer };
  };
}

function decode(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    throw new ServiceError('invalidInput', `${segment} is not percent-encoded`);
  }
}
