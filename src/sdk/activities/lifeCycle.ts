/** In order. The numbers are stored: don't change them. `sdk/queue/README.md` explains what each means. */
export const ActivityLifeCycleStatus = {
  INITIATED: 0,
  OPTIMISTIC_COMMIT: 1,
  REMOTE_EFFECT: 2,
  REMOTE_EFFECT_ERROR: 3,
  COMMITTED: 4,
  ROLLED_BACK: 5,
  METRIC_ERROR: 6,
  METRIC_DONE: 7,
} as const;
export type ActivityLifeCycleStatus = (typeof ActivityLifeCycleStatus)[keyof typeof ActivityLifeCycleStatus];

const statuses: ReadonlySet<unknown> = new Set(Object.values(ActivityLifeCycleStatus));
export const isLifeCycleStatus = (value: unknown): value is ActivityLifeCycleStatus => statuses.has(value);
