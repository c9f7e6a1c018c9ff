/** Tells the suggestions on the screen that an item is being added, so that they mark it. */

type Callback = (payload?: unknown) => void;

/** A listener waits for the event's name followed by its suffix, here the name of an item. */
export class WidgetEvents {
  private readonly refs = new Map<string, { readonly name: string; readonly callback: Callback }>();
  private registrations = 0;

  /** Returns the key by which the listener is removed. */
  addEventListener(name: string, callback: Callback, suffix = ''): string {
    let key: string;
    do {
      this.registrations += 1;
      key = name + suffix + this.registrations;
      // The twelfth "vitamin b" would take the place of the second "vitamin b1".
    } while (this.refs.has(key));
    this.refs.set(key, { name: name + suffix, callback });
    return key;
  }

  removeEventListener(key: string): void {
    this.refs.delete(key);
  }

  emitEvent(name: string, suffix = '', payload?: unknown): void {
    // A copy: who is added by a callback waits for the next event.
    for (const listener of [...this.refs.values()]) if (listener.name === name + suffix) listener.callback(payload);
  }

  removeAllListeners(): void {
    this.refs.clear();
  }

  getListeners() {
    return { count: this.refs.size, refs: this.refs };
  }
}

/** The one of this process: actions announce on it, suggestion cards listen. */
export const WidgetEventSubscription = new WidgetEvents();

export const ADD_TO_LIST = 'addToList';

/** Items are the same when they differ only in letter case or in blanks around them. */
export const itemSuffix = (name: string): string => name.toLowerCase().trim();
