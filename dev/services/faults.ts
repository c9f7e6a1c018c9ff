import { json, type ServiceResponse, text } from './http';
import { isRecord } from './reading';
import { find } from './world';

/** What goes wrong with requests whose path contains `route`. */
export type Fault = {
  route: string;
  /** How many more requests it affects. `undefined`: all, until the faults are deleted. */
  times?: number;
  /** Sent instead of the real response. The request isn't carried out, except with `afterEffect`. */
  status?: number;
  body?: unknown;
  delayMs?: number;
  /** Closes the connection instead of responding. */
  drop?: boolean;
  /** Carries the request out first. Its response is then lost, or replaced if there is a `status` or `body`. */
  afterEffect?: boolean;
};

const isWithin = (least: number, most: number) => (value: unknown) =>
  typeof value === 'number' && value >= least && value <= most;
const isString = (value: unknown) => typeof value === 'string';
const isBoolean = (value: unknown) => typeof value === 'boolean';

const fields: Record<keyof Fault, (value: unknown) => boolean> = {
  route: isString,
  times: isWithin(1, Number.MAX_SAFE_INTEGER),
  status: isWithin(200, 599),
  body: () => true,
  delayMs: isWithin(0, 600_000),
  drop: isBoolean,
  afterEffect: isBoolean,
};

/** Rejects unknown fields: a typo would silently disable the fault. */
const isFault = (value: unknown): value is Fault =>
  isRecord(value) && 'route' in value && Object.entries(value).every(([name, field]) => find(fields, name)?.(field));

export const readFault = (value: unknown): Fault | undefined => (isFault(value) ? { ...value } : undefined);

/** Returns the oldest fault that matches the path, and removes it once its `times` are used up. */
export function takeFault(faults: Fault[], path: string): Fault | undefined {
  const index = faults.findIndex(({ route }) => path.includes(route));
  const fault = faults[index];
  if (fault?.times !== undefined) {
    fault.times -= 1;
    if (fault.times < 1) faults.splice(index, 1);
  }
  return fault;
}

/** Returns `undefined` to send the real response, and `{ response: undefined }` to close the connection. */
export function getFaultResponse({
  status,
  body,
  drop,
  afterEffect,
}: Fault): { response: ServiceResponse | undefined } | undefined {
  if (drop) return { response: undefined };
  if (status === undefined && body === undefined) return afterEffect ? { response: undefined } : undefined;
  return { response: typeof body === 'string' ? text(body, status) : json(body, status) };
}
