/** What an answer, or none, makes of the change that was sent. */
import { isInDoubt as wasLeftUnanswered } from '~/sdk/http/requestError';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { Engine } from './engine';
import { waitAgain } from './evidence';
import { type Failure, readFailure, stopsEverything } from './failure';
import { ActivityLifeCycleStatus as Status } from './lifeCycle';
import { LookUpActivity, takeFailedLookUp } from './lookUp';
import { type Entry, findBuiltOn, isCreation, isItemWrite, isMetric, isRead } from './queue';
import { commit, failReplay, refuse, tell } from './settle';

/** A service that refuses every version must not keep us busy for ever. */
const MAX_ATTEMPTS = 10;

/** Sends a request that storage knows to be on its way. */
export async function send(engine: Engine, entry: Entry): Promise<void> {
  const { activity, caller } = entry;
  if (!caller && isItemWrite(activity)) engine.replay?.setStatus(Status.REMOTE_EFFECT);
  try {
    const result = await activity.remoteEffect(engine.dispatch, engine.getState);
    // It may belong to another customer by now, or to a read that has been overtaken.
    if (entry.activity.isQueued) commit(engine, entry, result);
  } catch (error) {
    if (entry.activity.isQueued) takeFailure(engine, entry, error instanceof Error ? error : new Error(String(error)));
  }
}

function takeFailure(engine: Engine, entry: Entry, error: Error) {
  const { activity } = entry;
  const failure = readFailure(error);
  entry.isUnderWay = false;
  engine.queue.underWay.delete(entry);
  if (activity instanceof LookUpActivity) {
    engine.queue.remove(entry);
    takeFailedLookUp(engine, activity, failure);
  } else if (failure.kind === 'network') takeNetworkFailure(engine, entry, failure, wasLeftUnanswered(error));
  else if (isRead(activity)) {
    if (stopsEverything(failure)) engine.isPaused = true;
    refuse(engine, entry, failure.text, failure.cause);
  }
  // The refusal may be the echo of our own success: an attempt before it stayed unanswered.
  else if (wasLeftUnanswered(error)) doubt(engine, entry);
  // With an expired token, nobody loses what was built on the change and has been told to be kept.
  else if (entry.caller && !(stopsEverything(failure) && findBuiltOn(engine.queue, activity).length > 0))
    refuseToCaller(engine, entry, failure);
  else refuseInReplay(engine, entry, failure);
}

function takeNetworkFailure(engine: Engine, entry: Entry, { text }: Failure, isUnanswered: boolean) {
  const { activity } = entry;
  if (isUnanswered) doubt(engine, entry);
  else waitAgain(engine, entry);
  // The second attempt of a creation comes only after a look whether the first has made it.
  if (isUnanswered && isMadeOnce(entry) && entry.attempts === 1) return;
  failReplay(engine, entry, new Error(text));
  tell(engine, entry, ({ reject }) => reject(new Error(text)));
  if (!activity.outlivesItsCaller()) engine.queue.remove(entry);
  if (!isMetric(activity)) engine.goOffline();
}

const isMadeOnce = ({ activity }: Entry) => isCreation(activity) || activity.getOperation() === 'CREATE';

function refuseToCaller(engine: Engine, entry: Entry, { kind, text, cause }: Failure) {
  const { activity } = entry;
  if (kind === 'unreadable') {
    const recorder = engine.tools.metrics.start(
      'Receive_Wrong_ErrorContentType',
      PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL,
    );
    recorder.recordFailure(text).catch(() => undefined);
    doubt(engine, entry);
    tell(engine, entry, ({ reject }) => reject(new Error(text)));
    return;
  }
  // Somebody else has changed the item: the next change needs its new version.
  if (kind === 'version' && isItemWrite(activity)) engine.freshLists.delete(activity.getMergedListId());
  refuse(engine, entry, text, cause);
}

function refuseInReplay(engine: Engine, entry: Entry, failure: Failure) {
  const { kind, text, cause } = failure;
  if (stopsEverything(failure)) {
    engine.isPaused = true;
    failReplay(engine, entry, cause);
    waitAgain(engine, entry);
  } else if (kind === 'version' && entry.attempts < MAX_ATTEMPTS) doubt(engine, entry);
  else refuse(engine, entry, text, cause);
}

function doubt({ queue }: Engine, { activity }: Entry) {
  activity.setStatus(Status.REMOTE_EFFECT_ERROR);
  queue.touched.add(activity);
}
