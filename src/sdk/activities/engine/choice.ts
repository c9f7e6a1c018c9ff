/** What goes out next. It is decided by how things stand, never by what has just happened, so no event can be missed. */
import { STATUS } from '~/sdk/http/status';
import { ActivityType } from '~/sdk/model/activityType';
import type { Engine } from './engine';
import { waitAgain } from './evidence';
import { ACTIVITY_IGNORED } from './failure';
import { fold, split } from './folding';
import { ActivityLifeCycleStatus as Status } from './lifeCycle';
import { getEvidenceKey, LookUpActivity } from './lookUp';
import { isHomeless, isNextInLine, meets, needsFreshList, tellsOf } from './order';
import { createEntry, type Entry, isInDoubt, isItemWrite, isMetric, isRead } from './queue';
import { tell } from './settle';

/** Marks what may go, so that the next storage call holds the marks. */
export function chooseNext(engine: Engine): Entry[] {
  const { queue, tools } = engine;
  if (!tools.isOnline()) {
    for (const entry of [...queue.callers]) letCallerGo(engine, entry);
    return [];
  }
  const chosen: Entry[] = [];
  for (const entry of [...queue.callers]) {
    if (entry.isUnderWay) continue;
    if (isRead(entry.activity)) {
      if (mayRead(engine, entry)) chosen.push(mark(engine, entry));
    } else if (engine.isPaused || isHeldUp(engine, entry)) letCallerGo(engine, entry);
    else if (!needsLookUp(engine, entry) && isFree(engine, entry)) chosen.push(mark(engine, entry));
  }
  if (engine.isPaused) return chosen;
  chosen.push(...chooseEvents(engine));
  const isReplaying = [...queue.underWay].some(({ caller, activity }) => !caller && !isMetric(activity));
  const next = isReplaying ? undefined : chooseForReplay(engine);
  return next ? [...chosen, next] : chosen;
}

const EVENTS_AT_ONCE = 2;

/** Events that have waited go beside the changes: no change waits for one, however long the sinks take. */
function chooseEvents(engine: Engine): Entry[] {
  const { queue, metricsToTry } = engine;
  const underWay = [...queue.underWay].filter(({ caller, activity }) => !caller && isMetric(activity));
  const waiting = [...metricsToTry].filter(({ activity, isUnderWay }) => activity.isQueued && !isUnderWay);
  const chosen = waiting.slice(0, Math.max(EVENTS_AT_ONCE - underWay.length, 0));
  for (const event of chosen) metricsToTry.delete(event);
  return chosen.map((event) => mark(engine, event));
}

/** What nobody waits for goes one at a time, as does what needs a look into the list first. */
function chooseForReplay(engine: Engine): Entry | undefined {
  const { queue } = engine;
  for (let at = 0; at < queue.entries.length; at++) {
    const entry = queue.entries[at];
    if (!entry || entry.isUnderWay || isRead(entry.activity) || isMetric(entry.activity)) continue;
    const isLookUpNeeded = needsLookUp(engine, entry);
    if ((entry.caller && !isLookUpNeeded) || !isFree(engine, entry)) continue;
    if ((!entry.caller || isInDoubt(entry)) && split(queue, entry)) {
      at--;
      continue;
    }
    if (isLookUpNeeded) {
      const lookUp = createLookUp(engine, entry);
      if (lookUp) return mark(engine, lookUp);
      continue;
    }
    const numberOfActions = fold(engine, entry);
    if (isItemWrite(entry.activity)) engine.replay?.count(entry.activity, numberOfActions);
    if (entry.activity.isQueued) return mark(engine, entry);
    // What came and went is dealt with, too.
    engine.replay?.setStatus(Status.REMOTE_EFFECT);
    at--;
  }
  return undefined;
}

function isFree(engine: Engine, entry: Entry): boolean {
  const { queue } = engine;
  const reads = [...queue.underWay].filter(({ activity }) => isRead(activity) && meets(activity, entry.activity));
  // Who waits for a change need not wait for the screen's own refresh: its answer is then ignored.
  return (
    !isHomeless(entry.activity) &&
    isNextInLine(queue, entry) &&
    reads.every((read) => entry.caller && canBeIgnored(read))
  );
}

const canBeIgnored = ({ activity, caller }: Entry) => activity.activityType === ActivityType.READ_LIST_DATA && caller;

function mayRead(engine: Engine, entry: Entry): boolean {
  const isFreeToRead = ![...engine.queue.underWay].some(({ activity }) => meets(entry.activity, activity));
  if (!isFreeToRead && canBeIgnored(entry)) ignore(engine, entry);
  return isFreeToRead;
}

/** The list has been changed past the queue: what is being read of it may not know that. */
export function overtakeReads(engine: Engine, listId: string) {
  for (const read of [...engine.queue.underWay]) {
    const { activityType } = read.activity;
    if (activityType === ActivityType.READ_LIST_DATA && tellsOf(read.activity, listId)) ignore(engine, read);
  }
  engine.startTurn();
}

function ignore(engine: Engine, read: Entry) {
  engine.queue.remove(read);
  tell(engine, read, ({ reject }) => reject(new Error(ACTIVITY_IGNORED)));
}

/** Nobody knows whether it was carried out, or its version may be old. */
function needsLookUp(engine: Engine, entry: Entry): boolean {
  return isInDoubt(entry) ? getEvidenceKey(entry.activity) !== undefined : mayBeOld(engine, entry);
}

/** The list that it needs has not come yet or could not be read: it may be minutes before the next try. */
const isHeldUp = (engine: Engine, entry: Entry): boolean =>
  isHomeless(entry.activity) ||
  (needsLookUp(engine, entry) && engine.troubles.get(getEvidenceKey(entry.activity) ?? '')?.isResting === true);

const mayBeOld = ({ freshLists }: Engine, { activity }: Entry): boolean =>
  needsFreshList(activity) && isItemWrite(activity) && !freshLists.has(activity.getMergedListId());

/** What was chosen waits for the storage call: the network may have gone meanwhile, and even come again. */
export function takeBackWhatMayNotGo(engine: Engine, entry: Entry): boolean {
  if (!entry.activity.isQueued) return true;
  if (engine.tools.isOnline() && !mayBeOld(engine, entry)) return false;
  entry.isUnderWay = false;
  entry.attempts -= 1;
  engine.queue.underWay.delete(entry);
  if (entry.activity instanceof LookUpActivity) engine.queue.remove(entry);
  else waitAgain(engine, entry);
  engine.startTurn();
  return true;
}

function createLookUp(engine: Engine, { activity }: Entry): Entry | undefined {
  const { queue, tools, troubles } = engine;
  const key = getEvidenceKey(activity) ?? '';
  const lookUp = createEntry(new LookUpActivity(tools, engine, key, activity.getService()));
  const isBusy = [...queue.underWay].some((other) => meets(lookUp.activity, other.activity));
  if (isBusy || troubles.get(key)?.isResting) return undefined;
  queue.add(lookUp);
  return lookUp;
}

function mark(engine: Engine, entry: Entry): Entry {
  const { queue } = engine;
  const { activity } = entry;
  if (!isRead(activity)) {
    for (const read of [...queue.underWay]) {
      if (isRead(read.activity) && meets(read.activity, activity)) ignore(engine, read);
    }
  }
  activity.setStatus(Status.REMOTE_EFFECT);
  entry.isUnderWay = true;
  entry.attempts += 1;
  queue.underWay.add(entry);
  queue.touched.add(activity);
  return entry;
}

/** The change is kept, and its caller need not wait. Where its request had no answer, the caller hears just that. */
function letCallerGo(engine: Engine, entry: Entry) {
  if (entry.isUnderWay) return;
  const { activity, optimisticAnswer } = entry;
  if (isInDoubt(entry) && !engine.tools.isOnline())
    tell(engine, entry, ({ reject }) => reject(new Error(STATUS.NETWORK_FAILURE.text)));
  else tell(engine, entry, ({ resolve }) => resolve(optimisticAnswer), activity.outlivesItsCaller());
  if (!activity.outlivesItsCaller()) engine.queue.remove(entry);
}
