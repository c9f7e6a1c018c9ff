import { createObservableState } from '~/core/observableState';
import { appEvents } from '~/platform/appEvents';

export type Pages = ReturnType<typeof createPages>;

/** The pages that an app lays over the list, the topmost last. Each hears of its own comings and goings only. */
export function createPages() {
  const { get, set, subscribe } = createObservableState<{ names: readonly string[] }>({ names: [] });
  const names = () => get().names;

  /** Whoever asks belongs to the page on top. */
  function subscribeWhileOnTop(event: 'OnNavigateIn' | 'OnNavigateOut', callback: () => void) {
    const own = names().length;
    return appEvents.subscribe(event, () => names().length === own && callback());
  }
  function forward(name: string) {
    appEvents.emit('OnNavigateOut');
    set({ names: [...names(), name] });
  }
  return {
    get,
    subscribe,
    APP_NAV: {
      /** Of the marketplace's own pages, only those of shared lists are played here. */
      navigateToUrl(address: string) {
        if (isWebPage(address)) forward(address);
      },
      forward,
      back() {
        if (names().length === 0) return;
        appEvents.emit('OnNavigateOut');
        set({ names: names().slice(0, -1) });
        appEvents.emit('OnNavigateIn');
      },
    },
    VIEW_EVENTS: {
      getOnNavigateInSubscription: (_: unknown, callback: () => void) => subscribeWhileOnTop('OnNavigateIn', callback),
      getOnNavigateOutSubscription: (_: unknown, callback: () => void) =>
        subscribeWhileOnTop('OnNavigateOut', callback),
    },
  };
}

export const isWebPage = (name: string) => name.includes('/nsl/live/');
