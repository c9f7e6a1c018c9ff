/** Sends a request, and handles its response, its rejection or the lack of a response. */
import { mayHaveSucceeded } from '~/sdk/http/requestError';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { AbstractActivity } from '../activities/activity';
import { ItemDeletion } from '../activities/items/writes/deleteListItem';
import { ActivityLifeCycleStatus as Status } from '../activities/lifeCycle';
import type { Engine } from './engine';
import { blocksAllRequests, classifyError, type Failure } from './failure';
import { handleFailedLookUp, LookUpActivity, startBackOff } from './lookUp';
import { type Entry, findFollowUps, isItemCreation, isItemWrite, isMetric, isRead } from './queue';
import { markPending } from './reconcile';
import { commit, failReplay, rejectEntry, settleCaller } from './settle';

/** Ends the retries if the service rejects every version. */
const MAX_ATTEMPTS = 10;
/**
 * Ends the retries if the service fails at a change each time: later changes wait for it. With the pauses, that takes
 * about 17 minutes with the app open, and longer if the service fails at several changes.
 */
const MAX_SERVICE_FAILURES = 20;

/** Sends a request that storage already has as in flight. */
export async function sendRequest(engine: Engine, entry: Entry): Promise<void> {
  const { activity, caller } = entry;
  if (!caller && isItemWrite(activity)) engine.replay?.setStatus(Status.REMOTE_EFFECT);
  try {
    const result = await activity.remoteEffect(engine.dispatch, engine.getState);
    // Ignore the response if the entry has left the queue: the customer has changed, or a change has overtaken the
    // read.
    if (entry.activity.isQueued) commit(engine, entry, result);
  } catch (error) {
    if (entry.activity.isQueued)
      handleFailure(engine, entry, error instanceof Error ? error : new Error(String(error)));
  }
}

function handleFailure(engine: Engine, entry: Entry, error: Error) {
  const { activity } = entry;
  const failure = classifyError(error);
  entry.isInFlight = false;
  engine.queue.inFlight.delete(entry);
  if (activity instanceof LookUpActivity) {
    engine.queue.remove(entry);
    handleFailedLookUp(engine, activity, failure);
  } else if (failure.kind === 'network') handleNetworkFailure(engine, entry, failure);
  else if (isRead(activity)) {
    if (blocksAllRequests(failure)) engine.isPaused = true;
    rejectEntry(engine, entry, failure.text, failure.cause);
  }
  // A waiting caller gets the error at once instead.
  else if (failure.isServiceFailure && !entry.caller && !isMetric(activity))
    handleServiceFailure(engine, entry, failure);
  // The response to a success was unreadable, or an earlier attempt had none. Then even a rejection doesn't prove that
  // the change was not carried out.
  else if (mayHaveSucceeded(error)) retryLater(engine, entry, entry.attempts - 1);
  else if (mayBeOutdated(entry, failure)) markOutcomeUnknown(engine, entry);
  else handleRejection(engine, entry, failure);
}

/** Sends the change again after a pause, up to `MAX_SERVICE_FAILURES`. */
function handleServiceFailure(engine: Engine, entry: Entry, failure: Failure) {
  const { activity } = entry;
  // Without `backOff`, its pause ended early. Count less: bad reception or short visits would use up all retries.
  activity.serviceFailures += entry.backOff || activity.serviceFailures === 0 ? 1 : 0.25;
  if (activity.serviceFailures >= MAX_SERVICE_FAILURES) return handleRejection(engine, entry, failure);
  // The service has not judged this attempt. Counted, it would make a later version conflict final.
  entry.attempts -= 1;
  failReplay(engine, entry, failure.cause);
  const failing = engine.queue.entries.filter((other) => other.activity.serviceFailures > 0);
  // If another change is paused, the service probably fails at every one. Let them wait together: sent one after the
  // other, they would use up their retries and keep reads from starting.
  const paused = failing.some(({ backOff }) => backOff?.isActive) ? failing : [entry];
  retryLater(engine, entry, Math.max(...paused.map((other) => other.activity.serviceFailures)));
  for (const other of paused) other.backOff = entry.backOff;
}

function handleRejection(engine: Engine, entry: Entry, failure: Failure) {
  const { activity } = entry;
  // Don't roll back a creation with later changes because of an expired token: those were reported as stored.
  if (entry.caller && !(blocksAllRequests(failure) && findFollowUps(engine.queue, activity).length > 0))
    handleRejectionWithCaller(engine, entry, failure);
  else handleRejectionInReplay(engine, entry, failure);
  const listId = isItemWrite(activity) ? activity.getMergedListId() : activity.getListId();
  if (failure.kind === 'gone' && engine.getState().list.allLists.has(listId ?? '')) engine.onListGone();
}

/**
 * Whether another device may have changed or deleted the item or list first. Then a look-up decides: the change is sent
 * again with the new version, or a deletion is already done.
 */
const mayBeOutdated = ({ activity, attempts }: Entry, { kind }: Failure) =>
  kind === 'version' ? attempts < MAX_ATTEMPTS : kind === 'gone' && isDeletion(activity) && attempts === 1;

const isDeletion = (activity: AbstractActivity) =>
  activity instanceof ItemDeletion || activity.getOperation() === 'DELETE';

/** Lets a look-up decide whether to send it again, after a pause that grows with `failures`. For 0, there is none. */
function retryLater(engine: Engine, entry: Entry, failures: number) {
  markOutcomeUnknown(engine, entry);
  if (failures > 0) entry.backOff = startBackOff(engine, failures);
}

function handleNetworkFailure(engine: Engine, entry: Entry, { text, cause }: Failure) {
  const { activity } = entry;
  const mayBeDone = mayHaveSucceeded(cause);
  if (mayBeDone) markOutcomeUnknown(engine, entry);
  else markPending(engine, entry);
  // Let the caller wait: a look-up follows at once, and the change is sent again only if it wasn't carried out.
  if (mayBeDone && isSentOnce(entry) && entry.attempts === 1) return;
  // Start with the third attempt: with bad reception, two failures in a row are common.
  if (entry.attempts > 2) entry.backOff = startBackOff(engine, entry.attempts - 2);
  failReplay(engine, entry, new Error(text));
  settleCaller(engine, entry, ({ reject }) => reject(new Error(text)));
  if (!activity.staysQueued()) engine.queue.remove(entry);
  if (!isMetric(activity)) engine.goOffline();
}

/** Whether the HTTP client sends it only once: a retry could create a duplicate, or clear items added since. */
const isSentOnce = ({ activity }: Entry) =>
  isItemCreation(activity) || ['CREATE', 'CLEAR'].includes(activity.getOperation());

function handleRejectionWithCaller(engine: Engine, entry: Entry, { kind, text, cause }: Failure) {
  const { activity } = entry;
  if (kind === 'unreadable') {
    const recorder = engine.tools.metrics.start(
      'Receive_Wrong_ErrorContentType',
      PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL,
    );
    recorder.recordFailure(text).catch(() => undefined);
    markOutcomeUnknown(engine, entry);
    settleCaller(engine, entry, ({ reject }) => reject(new Error(text)));
    if (!activity.staysQueued()) engine.queue.remove(entry);
    return;
  }
  rejectEntry(engine, entry, text, cause);
}

function handleRejectionInReplay(engine: Engine, entry: Entry, failure: Failure) {
  if (blocksAllRequests(failure)) {
    engine.isPaused = true;
    failReplay(engine, entry, failure.cause);
    markPending(engine, entry);
  } else rejectEntry(engine, entry, failure.text, failure.cause);
}

function markOutcomeUnknown({ queue }: Engine, { activity }: Entry) {
  activity.setStatus(Status.REMOTE_EFFECT_ERROR);
  queue.unsaved.add(activity);
}
