import { json, type ServiceResponse, text } from './http';
import { isRecord } from './reading';
import { find } from './world';

/** What shall go wrong with requests whose path contains `route`. */
export type Fault = {
  route: string;
  /** How many requests it still meets; every one when left out. */
  times?: number;
  status?: number;
  body?: unknown;
  delayMs?: number;
  drop?: boolean;
  /** The request is carried out first; then its answer is lost, or replaced when `status` or `body` says so. */
  afterEffect?: boolean;
};

const isWithin = (least: number, most: number) => (value: unknown) =>
  typeof value === 'number' && value >= least && value <= most;
const isText = (value: unknown) => typeof value === 'string';
const isBoolean = (value: unknown) => typeof value === 'boolean';

const fields: Record<keyof Fault, (value: unknown) => boolean> = {
  route: isText,
  times: isWithin(1, Number.MAX_SAFE_INTEGER),
  status: isWithin(200, 599),
  body: () => true,
  delayMs: isWithin(0, 600_000),
  drop: isBoolean,
  afterEffect: isBoolean,
};

/** A misspelt field must not pass for a fault that does nothing. */
const isFault = (value: unknown): value is Fault =>
  isRecord(value) && 'route' in value && Object.entries(value).every(([name, field]) => find(fields, name)?.(field));

export const readFault = (value: unknown): Fault | undefined => (isFault(value) ? { ...value } : undefined);

/** The oldest fault that fits meets the request, and is used up after its last time. */
export function takeFault(faults: Fault[], path: string): Fault | undefined {
  const index = faults.findIndex(({ route }) => path.includes(route));
  const fault = faults[index];
  if (fault?.times !== undefined) {
    fault.times -= 1;
    if (fault.times < 1) faults.splice(index, 1);
  }
  return fault;
}

/** What the client gets in place of the real answer, if anything: another one, or none at all. */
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
