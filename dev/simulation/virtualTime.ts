import type { Timers } from '~/platform/interfaces';

type Timer = { at: number; order: number; callback: () => void };

/**
 * A virtual clock. It stands still while code runs, then jumps to the next timer. So hours pass in a moment, and a seed
 * always gives the same sequence of events.
 */
export class VirtualTime {
  now = 1_750_000_000_000;
  private order = 0;
  /** A binary heap: the next timer comes first. */
  private readonly heap: Timer[] = [];

  set(callback: () => void, milliseconds: number): Timer {
    const timer = { at: this.now + Math.max(milliseconds, 0), order: this.order++, callback };
    this.push(timer);
    return timer;
  }

  /** Creates the timers of one app run. After `stop` none of them fires. */
  createTimers(): { timers: Timers; stop: () => void } {
    let isRunning = true;
    const canceled = new Set<unknown>();
    const set = (callback: () => void, milliseconds: number) => {
      const timer = this.set(() => {
        if (isRunning && !canceled.delete(timer)) callback();
      }, milliseconds);
      return timer;
    };
    const stop = () => {
      isRunning = false;
    };
    return { timers: { set, clear: (timer) => timer && canceled.add(timer) }, stop };
  }

  sleep(milliseconds: number): Promise<void> {
    return new Promise((resolve) => this.set(resolve, milliseconds));
  }

  /** Advances the clock and runs all timers that are due by then. */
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
    let index = heap.length;
    heap.push(timer);
    while (index > 0) {
      const parentIndex = (index - 1) >> 1;
      const parent = heap[parentIndex];
      if (!parent || !isBefore(timer, parent)) break;
      heap[index] = parent;
      index = parentIndex;
    }
    heap[index] = timer;
  }

  private pop() {
    const { heap } = this;
    const last = heap.pop();
    if (!last || heap.length === 0) return;
    let index = 0;
    for (;;) {
      let childIndex = 2 * index + 1;
      const [left, right] = [heap[childIndex], heap[childIndex + 1]];
      if (right && left && isBefore(right, left)) childIndex += 1;
      const child = heap[childIndex];
      if (!child || !isBefore(child, last)) break;
      heap[index] = child;
      index = childIndex;
    }
    heap[index] = last;
  }
}

const isBefore = (one: Timer, other: Timer) => one.at < other.at || (one.at === other.at && one.order < other.order);

/** Waits for the real event loop's next turn: all promise callbacks run before it. */
const flushPromises = () => new Promise<void>((resolve) => setImmediate(resolve));
