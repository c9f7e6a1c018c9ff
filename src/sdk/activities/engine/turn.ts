import type { AbstractActivity } from './activity';
import { send } from './answer';
import { chooseNext, takeBackWhatMayNotGo } from './choice';
import type { Engine } from './engine';
import { type Entry, isMetric } from './queue';

/**
 * Stores what has changed of lists and queue, in one call. Whoever asks for a call, it takes the changes at that moment:
 * a row must never be stored without the change that made it.
 */
export type ConnectStorage = (takeChanges: () => readonly AbstractActivity[]) => () => Promise<void>;

const RETRY_PAUSE = 1_000;
/** A phone with full storage must still sync, even if a kill may then let an older change land on a newer one. */
const MAX_REFUSALS = 30;

/** Choose, store, and only then let requests and answers leave. */
export function createTurns(engine: Engine, save: () => Promise<void>, onIdle: () => void) {
  let isTurning = false;
  let isAsked = false;
  let refusals = 0;

  return function startTurn() {
    isAsked = true;
    if (isTurning) return;
    isTurning = true;
    // What is done at the same moment shares one storage call.
    void Promise.resolve().then(turn);
  };

  async function turn(): Promise<void> {
    while (isAsked) {
      isAsked = false;
      const chosen = choose();
      const answers = engine.answers.splice(0);
      const isStored = await store();
      for (const answer of answers) {
        if (isStored || !answer.needsStorage) answer.tell();
        else engine.answers.push(answer);
      }
      for (const entry of chosen)
        if (!takeBackWhatMayNotGo(engine, entry)) void send(engine, entry).finally(engine.startTurn);
    }
    isTurning = false;
    // An event on its way changes no list: nobody who waits for the changes need wait for it.
    if ([...engine.queue.underWay].every(({ activity }) => isMetric(activity))) onIdle();
  }

  /** One change that can't be dealt with must not hold up the others: what was marked before it goes out. */
  function choose(): readonly Entry[] {
    const { underWay } = engine.queue;
    const sentBefore = new Set(underWay);
    try {
      return chooseNext(engine);
    } catch (error) {
      console.error(error);
      return [...underWay].filter((entry) => !sentBefore.has(entry));
    }
  }

  async function store(): Promise<boolean> {
    for (;;) {
      try {
        await save();
        refusals = 0;
        return true;
      } catch {
        refusals += 1;
      }
      const isGivenUp = refusals > MAX_REFUSALS;
      const pause = new Promise<void>((resolve) => engine.tools.timers.set(resolve, RETRY_PAUSE));
      if (isGivenUp) {
        void pause.then(engine.startTurn);
        return false;
      }
      await pause;
    }
  }
}
