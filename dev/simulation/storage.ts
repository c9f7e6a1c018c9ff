import type { KeyValueStorage } from '~/platform/interfaces';
import type { VirtualTime } from './virtualTime';

type Write = { key: string; text: string | undefined; at: number };

/** A device's storage. It survives a kill of the app, which can leave a write half-finished. It can be slow or full. */
export class SimulatedStorage {
  readonly texts = new Map<string, string>();
  private fullSince: number | undefined;
  /** Start time of the last complete write. Storage contains nothing newer. */
  savedAt = 0;
  delay = 0;
  bytesWritten = 0;
  calls = 0;

  constructor(private readonly time: VirtualTime) {}

  get isFull(): boolean {
    return this.fullSince !== undefined;
  }
  set isFull(isFull: boolean) {
    this.fullSince = isFull ? (this.fullSince ?? this.time.now) : undefined;
  }

  /** How long it has been full, or 0. */
  get fullForMs(): number {
    return this.fullSince === undefined ? 0 : this.time.now - this.fullSince;
  }

  /** Opens the storage for one run of the app. `kill` ends it, and decides what becomes of a write in progress. */
  open(): { storage: KeyValueStorage; kill: (outcome: 'written' | 'lost' | 'torn') => void } {
    let isOpen = true;
    let pending: Write | undefined;
    const write = async (key: string, text: string | undefined) => {
      if (!isOpen) return never();
      const started = { key, text, at: this.time.now };
      pending = started;
      if (this.delay > 0) await this.time.sleep(this.delay);
      if (!isOpen) return never();
      if (pending === started) pending = undefined;
      if (this.isFull && text !== undefined) throw new Error('Storage is full');
      this.apply(started);
    };
    const storage: KeyValueStorage = {
      get: async (key) => this.texts.get(key),
      // Sorted, as databases do: the order of the writes is lost.
      keys: async () => [...this.texts.keys()].sort(),
      set: (key, text) => write(key, text),
      remove: (key) => write(key, undefined),
    };
    const kill = (outcome: 'written' | 'lost' | 'torn') => {
      isOpen = false;
      if (!pending || outcome === 'lost') return;
      const { text } = pending;
      const torn = { ...pending, text: text?.slice(0, Math.floor(text.length / 2)), at: this.savedAt };
      this.apply(outcome === 'torn' ? torn : pending);
    };
    return { storage, kill };
  }

  private apply({ key, text, at }: Write) {
    this.savedAt = at;
    if (text === undefined) this.texts.delete(key);
    else this.texts.set(key, text);
    this.calls += text === undefined ? 0 : 1;
    this.bytesWritten += text?.length ?? 0;
  }
}

const never = () => new Promise<never>(() => undefined);
