const RealDate = Date;

/** Sets the device's time, or sets it right again. It runs on from there, also for dates made without asking it. */
export function setDeviceClock(time?: number | string): void {
  window.Date = RealDate;
  if (time === undefined) return;
  const ahead = new RealDate(time).getTime() - RealDate.now();
  const now = () => RealDate.now() + ahead;
  window.Date = new Proxy(RealDate, {
    construct: (_, parts: [] | [number]) => (parts.length === 0 ? new RealDate(now()) : new RealDate(...parts)),
    get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
  });
}
