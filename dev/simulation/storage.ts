import type { KeyValueStorage } from '~/platform/interfaces';
import type { VirtualTime } from './virtualTime';

type Call = { key: string; text: string | undefined; at: number };

/** A device's storage: it outlives the app, and can refuse, be slow, or be torn by a kill. */
export class SimulatedStorage {
  readonly texts = new Map<string, string>();
  private fullSince: number | undefined;
  /** When the last call that it has taken whole began: it holds nothing newer. */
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

  /** For how long it has refused everything. */
  get fullForMs(): number {
    return this.fullSince === undefined ? 0 : this.time.now - this.fullSince;
  }

  /** The door for one run of the app. `kill` shuts it, and says what became of a call that was under way. */
  open(): { storage: KeyValueStorage; kill: (outcome: 'written' | 'lost' | 'torn') => void } {
    let isOpen = true;
    let pending: Call | undefined;
    const write = async (key: string, text: string | undefined) => {
      if (!isOpen) return never();
      const call = { key, text, at: this.time.now };
      pending = call;
      if (this.delay > 0) await this.time.sleep(this.delay);
      if (!isOpen) return never();
      if (pending === call) pending = undefined;
      if (this.isFull && text !== undefined) throw new Error('Storage is full');
      this.apply(call);
    };
    const storage: KeyValueStorage = {
      get: async (key) => this.texts.get(key),
      keys: async () => [...this.texts.keys()],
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

  private apply({ key, text, at }: Call) {
    this.savedAt = at;
    if (text === undefined) this.texts.delete(key);
    else this.texts.set(key, text);
    this.calls += text === undefined ? 0 : 1;
    this.bytesWritten += text?.length ?? 0;
  }
}

const never = () => new Promise<never>(() => undefined);
