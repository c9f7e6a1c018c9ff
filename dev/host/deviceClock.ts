const RealDate = Date;

/** Moves `Date` to the given time, from which it keeps running. `undefined` restores the real time. */
export function setDeviceClock(time?: number | string): void {
  window.Date = RealDate;
  if (time === undefined) return;
  const offsetMs = new RealDate(time).getTime() - RealDate.now();
  const now = () => RealDate.now() + offsetMs;
  window.Date = new Proxy(RealDate, {
    construct: (_, parts: [] | [number]) => (parts.length === 0 ? new RealDate(now()) : new RealDate(...parts)),
    get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
  });
}
