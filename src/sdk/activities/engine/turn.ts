import type { AbstractActivity } from './activity';
import { send } from './answer';
import { chooseNext, takeBackWhatMayNotGo } from './choice';
import type { Engine } from './engine';

/** Stores the rows that changed and these activities as they now are, in one call. */
export type Save = (changed: readonly AbstractActivity[]) => Promise<void>;

const RETRY_PAUSE = 1_000;
/** A phone with full storage must still sync, even if a kill may then let an older change land on a newer one. */
const MAX_REFUSALS = 30;

/** Choose, store, and only then let requests and answers leave. */
export function createTurns(engine: Engine, save: Save, publish: () => void, onIdle: () => void) {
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
      const chosen = chooseNext(engine);
      const answers = engine.answers.splice(0);
      const isStored = await store();
      for (const answer of answers) {
        if (isStored || !answer.needsStorage) answer.tell();
        else engine.answers.push(answer);
      }
      for (const entry of chosen) if (!takeBackWhatMayNotGo(engine, entry)) void send(engine, entry);
    }
    isTurning = false;
    if (engine.queue.underWay.size === 0) onIdle();
  }

  async function store(): Promise<boolean> {
    const { queue, tools } = engine;
    for (;;) {
      const changed = [...queue.touched];
      queue.touched.clear();
      if (changed.length > 0) publish();
      try {
        await save(changed);
        refusals = 0;
        return true;
      } catch {
        for (const activity of changed) queue.touched.add(activity);
        refusals += 1;
      }
      const isGivenUp = refusals > MAX_REFUSALS;
      const pause = new Promise<void>((resolve) => tools.timers.set(resolve, RETRY_PAUSE));
      if (isGivenUp) {
        void pause.then(engine.startTurn);
        return false;
      }
      await pause;
    }
  }
}
