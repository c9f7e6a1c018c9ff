/** Ends a change: applies it or rolls it back, settles its caller and records its event. */
import { type AbstractActivity, ListWriteActivity } from '../activities/activity';
import { ActivityLifeCycleStatus as Status } from '../activities/lifeCycle';
import type { Engine } from './engine';
import { classifyError } from './failure';
import { type Caller, type Entry, findDependents, findFollowUps, isItemCreation, isItemWrite } from './queue';

/** Number of settled activities kept for their event. Beyond it, the oldest is dropped. */
const UNRECORDED_LIMIT = 20;

/** For a change that the service has carried out. */
export function commit(engine: Engine, entry: Entry, result: unknown) {
  const { activity, caller } = entry;
  engine.queue.remove(entry);
  activity.setStatus(Status.COMMITTED);
  const callerResult = activity.commit(result, engine.dispatchRebased, engine.getState);
  callerResult.catch(() => undefined);
  settleCaller(engine, entry, ({ resolve }) => resolve(callerResult));
  // The v2 API may accept a request but reject its item. A waiting caller reads that in the result.
  if (activity.error && !caller) engine.onReplayFailure(activity.error.message, activity);
  rejectFollowUps(engine, activity, 'UnknownFailure');
  void metricActivityAndPersistState(engine, activity);
}

/** For a change that the service has rejected, or that can never be carried out. */
export function rejectEntry(engine: Engine, entry: Entry, text: string, cause = new Error(text)) {
  const { activity } = entry;
  rollback(engine, entry, cause);
  failReplay(engine, entry, cause);
  if (entry.caller) settleCaller(engine, entry, ({ reject }) => reject(new Error(text)));
  else engine.onReplayFailure(text, activity);
  rejectFollowUps(engine, activity, text);
}

/** Marks the replay as failed if one of its changes has. */
export function failReplay({ replay }: Engine, { caller, activity }: Entry, cause: Error) {
  if (replay && !caller && isItemWrite(activity)) replay.error ??= cause;
}

/** Rolls back dependent changes, too, without a report for each: the customer made one change. */
function rollback(engine: Engine, entry: Entry, cause: Error) {
  const { activity } = entry;
  engine.queue.remove(entry);
  activity.setStatus(Status.ROLLED_BACK);
  activity.rollback(cause, engine.dispatchRebased, engine.getState).catch(() => undefined);
  if (isItemWrite(activity)) for (const other of findDependents(engine.queue, activity)) rollback(engine, other, cause);
  void metricActivityAndPersistState(engine, activity);
}

/** Settles the caller. With `needsStorage`, waits for the next storage write, which contains the change. */
export function settleCaller(engine: Engine, entry: Entry, settle: (caller: Caller) => void, needsStorage = false) {
  const { caller } = entry;
  if (!caller) return;
  entry.caller = undefined;
  engine.queue.awaited.delete(entry);
  engine.results.push({ settleCaller: () => settle(caller), needsStorage });
}

/**
 * Rejects changes that still wait for a temporary item or list after its creation has settled: they have no target.
 * Starts with the newest.
 */
function rejectFollowUps(engine: Engine, activity: AbstractActivity, text: string) {
  for (const orphan of findFollowUps(engine.queue, activity).reverse()) rejectEntry(engine, orphan, text);
  if (!activity.error || !isItemWrite(activity) || !isItemCreation(activity)) return;
  for (const itemId of activity.getItemIds()) forgetItem(engine, activity.getMergedListId(), itemId);
}

/** Keeps the rollback of a pending clear from restoring the item. */
export function forgetItem({ queue }: Engine, listId: string, itemId: string) {
  for (const { activity } of queue.listWrites) {
    if (activity instanceof ListWriteActivity && activity.getListId() === listId) activity.forgetItem(itemId);
  }
}

/**
 * Records the event of a settled activity. If a sink rejects it, the next replay tries once more. A try without a network
 * doesn't count.
 */
export async function metricActivityAndPersistState(engine: Engine, activity: AbstractActivity): Promise<void> {
  const { tools, unrecordedActivities, queue, dispatch, getState } = engine;
  const isLastTry = unrecordedActivities.has(activity);
  const customer = tools.getQueueOwner();
  const setUnrecorded = (settled: AbstractActivity, isUnrecorded: boolean) => {
    if (isUnrecorded) unrecordedActivities.add(settled);
    else unrecordedActivities.delete(settled);
    settled.hasUnrecordedEvent = isUnrecorded;
    queue.unsaved.add(settled);
    engine.processQueue();
  };
  try {
    await activity.metric(dispatch, getState);
    activity.setStatus(Status.METRIC_DONE);
    if (isLastTry) setUnrecorded(activity, false);
  } catch (error) {
    activity.setStatus(Status.METRIC_ERROR);
    // Drop the event: it must not be sent with another customer's token.
    if (customer !== tools.getQueueOwner()) return;
    const isUnreachable = error instanceof Error && classifyError(error).kind === 'network';
    if (activity.staysQueued()) setUnrecorded(activity, !isLastTry || isUnreachable);
    const [oldest] = unrecordedActivities;
    if (oldest && unrecordedActivities.size > UNRECORDED_LIMIT) setUnrecorded(oldest, false);
  }
}
