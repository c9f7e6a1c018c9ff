import type { TimerHandle } from '~/platform/interfaces';
import type { AbstractActivity } from '../activities/activity';
import { chooseNext, postponeIfBlocked } from './chooseNext';
import type { Engine } from './engine';
import { type Entry, isMetric } from './queue';
import { sendRequest } from './sendRequest';

/**
 * Connects the queue to storage. The returned function stores the changes of lists and queue in one write. Every write
 * calls `takeUnsaved` first, even one that the queue hasn't requested: a row must never be stored without the change that
 * made it.
 */
export type CreateSave = (takeUnsaved: () => readonly AbstractActivity[]) => () => Promise<void>;

const RETRY_DELAY_MS = 1_000;
/**
 * After this many failures in a row, changes are sent without being stored: a phone with full storage must still sync. The
 * price: after a kill, an older stored change may overwrite a newer one.
 */
const MAX_FAILED_SAVES = 30;

/** Returns a function that chooses what to send, stores, and only then sends requests and settles callers. */
export function createQueueProcessor(engine: Engine, save: () => Promise<void>, onIdle: () => void) {
  let isRunning = false;
  let isRunRequested = false;
  let failedSaves = 0;
  let retryTimer: TimerHandle;

  return function processQueue() {
    isRunRequested = true;
    if (isRunning) return;
    isRunning = true;
    // Changes made in the same tick share one storage write.
    void Promise.resolve().then(run);
  };

  async function run(): Promise<void> {
    while (isRunRequested) {
      isRunRequested = false;
      const chosen = choose();
      const results = engine.results.splice(0);
      const isStored = await store();
      for (const result of results) {
        if (isStored || !result.needsStorage) result.settleCaller();
        else engine.results.push(result);
      }
      for (const entry of chosen)
        if (!postponeIfBlocked(engine, entry)) void sendRequest(engine, entry).finally(engine.processQueue);
    }
    isRunning = false;
    // A replay doesn't wait for analytics events in flight: they change no list.
    if ([...engine.queue.inFlight].every(({ activity }) => isMetric(activity))) onIdle();
  }

  /** If a change throws, sends those marked before it: it must not hold up the others. */
  function choose(): readonly Entry[] {
    const { inFlight } = engine.queue;
    const sentBefore = new Set(inFlight);
    try {
      return chooseNext(engine);
    } catch (error) {
      console.error(error);
      return [...inFlight].filter((entry) => !sentBefore.has(entry));
    }
  }

  async function store(): Promise<boolean> {
    const { timers } = engine.tools;
    for (;;) {
      try {
        await save();
        failedSaves = 0;
        return true;
      } catch {
        failedSaves += 1;
      }
      if (failedSaves > MAX_FAILED_SAVES) {
        // With a timer for each failure, the attempts would become more and more frequent.
        timers.clear(retryTimer);
        retryTimer = timers.set(engine.processQueue, RETRY_DELAY_MS);
        return false;
      }
      await new Promise<void>((resolve) => timers.set(resolve, RETRY_DELAY_MS));
    }
  }
}
