/** Notifies the visible suggestions when an item is added, so that they mark it. */

type Callback = (payload?: unknown) => void;

/** Listeners register for an event name with a suffix, here the name of an item. */
export class WidgetEvents {
  private readonly refs = new Map<string, { readonly name: string; readonly callback: Callback }>();
  private registrations = 0;

  /** Returns the key for `removeEventListener`. */
  addEventListener(name: string, callback: Callback, suffix = ''): string {
    let key: string;
    do {
      this.registrations += 1;
      key = name + suffix + this.registrations;
      // Otherwise listener 12 of "vitamin b" would replace listener 2 of "vitamin b1".
    } while (this.refs.has(key));
    this.refs.set(key, { name: name + suffix, callback });
    return key;
  }

  removeEventListener(key: string): void {
    this.refs.delete(key);
  }

  emitEvent(name: string, suffix = '', payload?: unknown): void {
    // Copy them: a listener that a callback adds must not receive this event.
    for (const listener of [...this.refs.values()]) if (listener.name === name + suffix) listener.callback(payload);
  }

  removeAllListeners(): void {
    this.refs.clear();
  }

  getListeners() {
    return { count: this.refs.size, refs: this.refs };
  }
}

/** The instance of this process: actions emit events, suggestion cards listen. */
export const WidgetEventSubscription = new WidgetEvents();

export const ADD_TO_LIST = 'addToList';

/** Treats names as equal if they differ only in case or surrounding spaces. */
export const itemSuffix = (name: string): string => name.toLowerCase().trim();
