/**
 * Chooses what is sent next. It looks only at the current state, not at what has just happened, so no event can be
 * missed.
 */
import { STATUS } from '~/sdk/http/status';
import { ActivityType } from '~/sdk/model/activityType';
import { ActivityLifeCycleStatus as Status } from '../activities/lifeCycle';
import { combineWithLaterChanges, splitBatch } from './combineEntries';
import {
  conflicts,
  findPredecessors,
  includesList,
  isInPlaceholderList,
  isNextInLine,
  needsFreshList,
} from './conflicts';
import type { Engine } from './engine';
import { ACTIVITY_IGNORED } from './failure';
import { getLookUpKey, LookUpActivity } from './lookUp';
import { type ActivityQueue, createEntry, type Entry, isItemWrite, isMetric, isOutcomeUnknown, isRead } from './queue';
import { markPending } from './reconcile';
import { settleCaller } from './settle';

/** Marks everything that can be sent now, so that the next storage write includes the marks. */
export function chooseNext(engine: Engine): Entry[] {
  const { queue, tools } = engine;
  if (!tools.isOnline()) {
    for (const entry of [...queue.awaited]) settleCallerEarly(engine, entry);
    return [];
  }
  const chosen: Entry[] = [];
  const knownWaits = new Map<Entry, boolean>();
  for (const entry of [...queue.awaited]) {
    if (entry.isInFlight) continue;
    if (isRead(entry.activity)) {
      if (canStartRead(engine, entry)) chosen.push(markInFlight(engine, entry));
    } else if (engine.isPaused || isWaitingForPause(engine, entry, knownWaits)) settleCallerEarly(engine, entry);
    else if (!needsLookUp(engine, entry) && canSend(engine, entry)) chosen.push(markInFlight(engine, entry));
  }
  if (engine.isPaused) return chosen;
  chosen.push(...chooseEvents(engine));
  const isReplaying = [...queue.inFlight].some(({ caller, activity }) => !caller && !isMetric(activity));
  const next = isReplaying ? undefined : chooseForReplay(engine);
  return next ? [...chosen, next] : chosen;
}

const MAX_EVENTS_IN_FLIGHT = 2;

/** Sends queued analytics events alongside changes: no change waits for them, however slow the sinks are. */
function chooseEvents(engine: Engine): Entry[] {
  const { queue, metricsToTry } = engine;
  const inFlight = [...queue.inFlight].filter(({ caller, activity }) => !caller && isMetric(activity));
  const pending = [...metricsToTry].filter(({ activity, isInFlight }) => activity.isQueued && !isInFlight);
  const chosen = pending.slice(0, Math.max(MAX_EVENTS_IN_FLIGHT - inFlight.length, 0));
  for (const event of chosen) metricsToTry.delete(event);
  return chosen.map((event) => markInFlight(engine, event));
}

/** Changes without a waiting caller are sent one at a time. So are look-ups. */
function chooseForReplay(engine: Engine): Entry | undefined {
  const { queue } = engine;
  for (const entry of inReplayOrder(queue)) {
    if (entry.isInFlight || isRead(entry.activity) || isMetric(entry.activity)) continue;
    const isLookUpNeeded = needsLookUp(engine, entry);
    // `chooseNext` sends changes with a waiting caller. Only their look-ups are left.
    if ((entry.caller && !isLookUpNeeded) || !canSend(engine, entry)) continue;
    // Choose again: the batch's parts have taken its place.
    if ((!entry.caller || isOutcomeUnknown(entry)) && splitBatch(queue, entry)) return chooseForReplay(engine);
    if (isLookUpNeeded) {
      const lookUp = createLookUp(engine, entry);
      if (lookUp) return markInFlight(engine, lookUp);
      continue;
    }
    const numberOfActions = combineWithLaterChanges(engine, entry);
    if (isItemWrite(entry.activity)) engine.replay?.count(entry.activity, numberOfActions);
    if (entry.activity.isQueued) return markInFlight(engine, entry);
    // The changes canceled each other out. The replay still records its event, as if it had sent them.
    engine.replay?.setStatus(Status.REMOTE_EFFECT);
    return chooseForReplay(engine);
  }
  return undefined;
}

/**
 * Returns the oldest first. While a change at which the service has failed is paused, those with the fewest failures come
 * first instead: otherwise, two changes that always fail would hold up the others that pause with them.
 */
function inReplayOrder({ entries }: ActivityQueue): readonly Entry[] {
  const isAnyPaused = entries.some(({ activity, backOff }) => activity.serviceFailures > 0 && backOff?.isActive);
  const byFailures = (one: Entry, other: Entry) => one.activity.serviceFailures - other.activity.serviceFailures;
  return isAnyPaused ? [...entries].sort(byFailures) : [...entries];
}

function canSend(engine: Engine, entry: Entry): boolean {
  const { queue } = engine;
  const reads = [...queue.inFlight].filter(({ activity }) => isRead(activity) && conflicts(activity, entry.activity));
  // A caller's change takes precedence over a screen refresh in flight, whose response is then ignored.
  return (
    !entry.backOff?.isActive &&
    !isInPlaceholderList(entry.activity) &&
    isNextInLine(queue, entry) &&
    reads.every((read) => entry.caller && canBeIgnored(read))
  );
}

const canBeIgnored = ({ activity, caller }: Entry) => activity.activityType === ActivityType.READ_LIST_DATA && caller;

/** Ignores a screen refresh that can't start now, instead of letting it wait. */
function canStartRead(engine: Engine, entry: Entry): boolean {
  const isFreeToRead = ![...engine.queue.inFlight].some(({ activity }) => conflicts(entry.activity, activity));
  if (!isFreeToRead && canBeIgnored(entry)) ignoreRead(engine, entry);
  return isFreeToRead;
}

/** Ignores reads in flight of a list that was changed bypassing the activity queue: they may return its old state. */
export function ignoreReadsInFlight(engine: Engine, listId: string) {
  for (const read of [...engine.queue.inFlight]) {
    const { activityType } = read.activity;
    if (activityType === ActivityType.READ_LIST_DATA && includesList(read.activity, listId)) ignoreRead(engine, read);
  }
  engine.processQueue();
}

function ignoreRead(engine: Engine, read: Entry) {
  engine.queue.remove(read);
  settleCaller(engine, read, ({ reject }) => reject(new Error(ACTIVITY_IGNORED)));
}

/** Whether its list must be read first: the outcome is unknown, or the version may be old. */
function needsLookUp(engine: Engine, entry: Entry): boolean {
  return isOutcomeUnknown(entry) ? getLookUpKey(entry.activity) !== undefined : hasStaleList(engine, entry);
}

/**
 * Whether it is sent only after a pause: its own, that of its look-up, or that of an earlier change. `known` caches the
 * results of one turn: with many changes to one item, each waits for all earlier ones.
 */
function isWaitingForPause(engine: Engine, entry: Entry, known: Map<Entry, boolean>): boolean {
  const isWaiting =
    known.get(entry) ??
    (entry.backOff?.isActive ||
      isWaitingForList(engine, entry) ||
      findPredecessors(engine.queue, entry).some((earlier) => isWaitingForPause(engine, earlier, known)));
  known.set(entry, isWaiting);
  return isWaiting;
}

/** Whether its list has not been read yet, or could not be read: the next try may be minutes away. */
const isWaitingForList = (engine: Engine, entry: Entry): boolean =>
  isInPlaceholderList(entry.activity) ||
  (needsLookUp(engine, entry) && engine.failedReads.get(getLookUpKey(entry.activity) ?? '')?.isActive === true);

const hasStaleList = ({ freshLists }: Engine, { activity }: Entry): boolean =>
  needsFreshList(activity) && isItemWrite(activity) && !freshLists.has(activity.getMergedListId());

/**
 * Takes a chosen change back if it can't be sent after the storage write. The network may have gone in the meantime,
 * and even returned, which leaves the change's list stale.
 */
export function postponeIfBlocked(engine: Engine, entry: Entry): boolean {
  if (!entry.activity.isQueued) return true;
  if (engine.tools.isOnline() && !hasStaleList(engine, entry)) return false;
  entry.isInFlight = false;
  entry.attempts -= 1;
  engine.queue.inFlight.delete(entry);
  if (entry.activity instanceof LookUpActivity) engine.queue.remove(entry);
  else markPending(engine, entry);
  engine.processQueue();
  return true;
}

function createLookUp(engine: Engine, { activity }: Entry): Entry | undefined {
  const { queue, tools, failedReads } = engine;
  const key = getLookUpKey(activity) ?? '';
  const lookUp = createEntry(new LookUpActivity(tools, engine, key, activity.getService()));
  const isBusy = [...queue.inFlight].some((other) => conflicts(lookUp.activity, other.activity));
  if (isBusy || failedReads.get(key)?.isActive) return undefined;
  queue.add(lookUp);
  return lookUp;
}

function markInFlight(engine: Engine, entry: Entry): Entry {
  const { queue } = engine;
  const { activity } = entry;
  if (!isRead(activity)) {
    for (const read of [...queue.inFlight]) {
      if (isRead(read.activity) && conflicts(read.activity, activity)) ignoreRead(engine, read);
    }
  }
  activity.setStatus(Status.REMOTE_EFFECT);
  entry.isInFlight = true;
  entry.attempts += 1;
  queue.inFlight.add(entry);
  queue.unsaved.add(activity);
  return entry;
}

/**
 * Settles a caller without waiting for the service: with the optimistic result, or with "NetworkFailure" if a request was
 * sent and had no response.
 */
function settleCallerEarly(engine: Engine, entry: Entry) {
  if (entry.isInFlight) return;
  const { activity, optimisticResult } = entry;
  if (isOutcomeUnknown(entry) && !engine.tools.isOnline())
    settleCaller(engine, entry, ({ reject }) => reject(new Error(STATUS.NETWORK_FAILURE.text)));
  else settleCaller(engine, entry, ({ resolve }) => resolve(optimisticResult), activity.staysQueued());
  if (!activity.staysQueued()) engine.queue.remove(entry);
}
