import type { Timers } from '~/platform/interfaces';

type Timer = { at: number; order: number; callback: () => void };

/**
 * Time in the simulation's hand. It stands still while anything is being worked out, and then jumps to the next timer:
 * hours pass in a moment, and one seed gives one course of events.
 */
export class VirtualTime {
  now = 1_750_000_000_000;
  private order = 0;
  private readonly heap: Timer[] = [];

  set(callback: () => void, milliseconds: number): Timer {
    const timer = { at: this.now + Math.max(milliseconds, 0), order: this.order++, callback };
    this.push(timer);
    return timer;
  }

  /** Timers that die with their owner: after `stop` none of them fires. */
  createTimers(): { timers: Timers; stop: () => void } {
    let isRunning = true;
    const cancelled = new Set<unknown>();
    const set = (callback: () => void, milliseconds: number) => {
      const timer = this.set(() => {
        if (isRunning && !cancelled.delete(timer)) callback();
      }, milliseconds);
      return timer;
    };
    const stop = () => {
      isRunning = false;
    };
    return { timers: { set, clear: (timer) => timer && cancelled.add(timer) }, stop };
  }

  sleep(milliseconds: number): Promise<void> {
    return new Promise((resolve) => this.set(resolve, milliseconds));
  }

  /** Lets everything happen that happens within this time. */
  async pass(milliseconds: number): Promise<void> {
    const end = this.now + milliseconds;
    await flushPromises();
    for (let next = this.heap[0]; next && next.at <= end; next = this.heap[0]) {
      this.pop();
      this.now = Math.max(this.now, next.at);
      next.callback();
      await flushPromises();
    }
    this.now = end;
  }

  private push(timer: Timer) {
    const { heap } = this;
    let at = heap.length;
    heap.push(timer);
    while (at > 0) {
      const parent = (at - 1) >> 1;
      const above = heap[parent];
      if (!above || !isBefore(timer, above)) break;
      heap[at] = above;
      at = parent;
    }
    heap[at] = timer;
  }

  private pop() {
    const { heap } = this;
    const last = heap.pop();
    if (!last || heap.length === 0) return;
    let at = 0;
    for (;;) {
      let child = 2 * at + 1;
      const [left, right] = [heap[child], heap[child + 1]];
      if (right && left && isBefore(right, left)) child += 1;
      const below = heap[child];
      if (!below || !isBefore(below, last)) break;
      heap[at] = below;
      at = child;
    }
    heap[at] = last;
  }
}

const isBefore = (one: Timer, other: Timer) => one.at < other.at || (one.at === other.at && one.order < other.order);

/** Promises settle before the next turn of the real event loop, however many steps they take. */
const flushPromises = () => new Promise<void>((resolve) => setImmediate(resolve));
