import type { AbstractActivity } from './activity';
import { chooseNext, postponeIfBlocked } from './chooseNext';
import type { Engine } from './engine';
import { type Entry, isMetric } from './queue';
import { sendRequest } from './sendRequest';

/**
 * Stores what has changed of lists and queue, in one call. Whoever asks for a call, it takes the changes at that moment:
 * a row must never be stored without the change that made it.
 */
export type CreateSave = (takeUnsaved: () => readonly AbstractActivity[]) => () => Promise<void>;

const RETRY_DELAY_MS = 1_000;
/** A phone with full storage must still sync, even if a kill may then let an older change land on a newer one. */
const MAX_FAILED_SAVES = 30;

/** Choose, store, and only then let requests and answers leave. */
export function createQueueProcessor(engine: Engine, save: () => Promise<void>, onIdle: () => void) {
  let isRunning = false;
  let isRunRequested = false;
  let failedSaves = 0;

  return function processQueue() {
    isRunRequested = true;
    if (isRunning) return;
    isRunning = true;
    // What is done at the same moment shares one storage call.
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
    // An event on its way changes no list: nobody who waits for the changes need wait for it.
    if ([...engine.queue.inFlight].every(({ activity }) => isMetric(activity))) onIdle();
  }

  /** One change that can't be dealt with must not hold up the others: what was marked before it goes out. */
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
    for (;;) {
      try {
        await save();
        failedSaves = 0;
        return true;
      } catch {
        failedSaves += 1;
      }
      const isGivenUp = failedSaves > MAX_FAILED_SAVES;
      const pause = new Promise<void>((resolve) => engine.tools.timers.set(resolve, RETRY_DELAY_MS));
      if (isGivenUp) {
        void pause.then(engine.processQueue);
        return false;
      }
      await pause;
    }
  }
}
