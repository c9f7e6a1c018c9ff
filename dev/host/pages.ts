import { createObservableState } from '~/core/observableState';
import { appEvents } from '~/platform/appEvents';

export type Pages = ReturnType<typeof createPages>;

/** The pages that the app shows above the list, the topmost last. Each gets only its own navigation events. */
export function createPages() {
  const { get, set, subscribe } = createObservableState<{ names: readonly string[] }>({ names: [] });
  const names = () => get().names;

  /** Only a page on top can subscribe, so the current number of pages identifies it. */
  function subscribeWhileOnTop(event: 'OnNavigateIn' | 'OnNavigateOut', callback: () => void) {
    const depth = names().length;
    return appEvents.subscribe(event, () => names().length === depth && callback());
  }
  function forward(name: string) {
    appEvents.emit('OnNavigateOut');
    set({ names: [...names(), name] });
  }
  return {
    get,
    subscribe,
    APP_NAV: {
      /**
       * Ignores the marketplace's home page, which the screen opens if a customer declines to sign in. Opens a page only
       * once if its link is clicked twice.
       */
      navigateToUrl(address: string) {
        if (isWebPage(address) && !names().includes(address)) forward(address);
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

export const isWebPage = (name: string) => /^https?:\/\/[^/]+\/./.test(name);

/** Whether the mock services have this page: only shared lists and order pages. */
export const isMocked = (address: string) => /\/(nsl\/live\/|omgHome\?)/.test(address);
