import { getAppStore } from '~/actions/appStore';
import { onUserSignedIn, onUserSignedInAgain } from '~/actions/signIn/customer';
import { onUserSignedOut } from '~/actions/signIn/signIn';
import type { AppStore } from '~/actions/thunk';
import { createLiveState } from '~/core/liveState';
import type { Unsubscribe } from '~/platform/ports';
import { textOr } from '~/sdk/model/reading';
import { directedIdSelector } from '~/state/auth';
import type { Core } from './createCore';
import { continueInitialization, initializeApp, type Opening } from './initializeApp';
import { closePage, onPageBackToFocus, onPageExit, setupApp } from './page';

export type OpeningProperties = Pick<Opening, 'url' | 'isLoadApp'> & {
  /** Hears `true` each time an attempt to get the page ready has ended, however it went. */
  readonly initDoneCallBack?: ((isDone: boolean) => void) | undefined;
};

type MainPageState = {
  readonly isAuthenticated: boolean;
  /** An attempt has ended, somehow. */
  readonly isStateInitialized: boolean;
  /** The last attempt found a customer and went through. */
  readonly isInitializationComplete: boolean;
  readonly initializationError?: unknown;
};

/** One life of the main page: gets it ready, and follows what the host tells of the customer and of the page. */
export function createMainPageSession(core: Core, getProperties: () => OpeningProperties) {
  const page = createLiveState<MainPageState>({
    isAuthenticated: false,
    isStateInitialized: false,
    isInitializationComplete: false,
  });
  let isOpen = false;
  let hasLeft = false;
  let isStarting = false;
  /** What the host has told of the customer since the last attempt began. It is newer than what the attempt finds. */
  let signInNews: boolean | undefined;
  /** Somebody has signed out since then: until the host names a customer, the list may be another's. */
  let hasSignedOut = false;
  /** For whom the page was made ready. */
  let customer = '';
  let unsubscribe = () => {};
  let unfollow: Unsubscribe | undefined;

  /** From outside: whatever else a host hands over costs the address, not the start. */
  const getUrl = () => textOr(getProperties().url, undefined);
  let takenLink: string | undefined;
  function takeLink(): string | undefined {
    const url = getUrl();
    if (url === takenLink) return undefined;
    takenLink = url;
    return url;
  }

  function start(attempt: (opening: Opening) => Promise<void>) {
    isStarting = true;
    signInNews = undefined;
    hasSignedOut = false;
    const { isLoadApp } = getProperties();
    const isShown = () => isOpen && !hasLeft;
    attempt({ url: getUrl(), takeLink, isLoadApp, isShown, onDone: appInitCallBack }).catch((failure) =>
      appInitCallBack(false, failure),
    );
  }
  const beginInitialization = () => start((opening) => initializeApp(core, opening));
  const resumeInitialization = () => start((opening) => continueInitialization(core, opening, true));

  function appInitCallBack(isSignedIn: boolean, initializationError?: unknown) {
    isStarting = false;
    getProperties().initDoneCallBack?.(true);
    const store = findStore();
    if (store) customer = directedIdSelector(store.getState());
    if (isOpen) unfollow ??= store?.subscribe(() => followCustomer(store));
    const isInitializationComplete = isSignedIn && initializationError === undefined;
    const isAuthenticated = isSignedIn && !hasSignedOut;
    page.set({ isStateInitialized: true, isAuthenticated, isInitializationComplete, initializationError });
    // Customers see a page that goes on loading. Whoever looks for the reason finds it here.
    if (initializationError !== undefined) console.error(initializationError);
    if (signInNews !== undefined) followSignIn(signInNews);
  }

  const isReady = () => page.get().isAuthenticated && page.get().isInitializationComplete;

  function onSignInNews(isSignedIn: boolean) {
    signInNews = isSignedIn;
    if (!isSignedIn) {
      hasSignedOut = true;
      page.set({ isAuthenticated: false });
    }
    if (!isStarting) followSignIn(isSignedIn);
  }

  function followSignIn(isSignedIn: boolean) {
    if (!isOpen) return;
    const store = findStore();
    if (!isSignedIn) {
      store?.dispatch(onUserSignedOut());
      store?.dispatch(closePage());
    } else if (!store) beginInitialization();
    else if (isReady()) store.dispatch(onUserSignedInAgain()).catch(() => undefined);
    else void welcome(store);
  }

  /** Until the host has named the customer, nobody sees the list again: it may be another's. */
  async function welcome(store: AppStore) {
    const isNamed = await store.dispatch(onUserSignedIn()).then(
      () => true,
      () => false,
    );
    if (!isOpen || signInNews === false || isReady()) return;
    if (isStarting) signInNews = true;
    else if (!isNamed) loadAnew(store, beginInitialization);
    else if (directedIdSelector(store.getState()) === customer && page.get().isInitializationComplete) {
      page.set({ isAuthenticated: true });
      if (!hasLeft) store.dispatch(setupApp(getUrl()));
    } else loadAnew(store, resumeInitialization);
  }

  /** The host need not say a word of another customer: a request may meet them first, or a renewed sign-in. */
  function followCustomer(store: AppStore) {
    if (!isStarting && isReady() && directedIdSelector(store.getState()) !== customer) {
      loadAnew(store, resumeInitialization);
    }
  }

  /** For another customer everything comes anew, down to the treatments. */
  function loadAnew({ dispatch }: AppStore, initialize: () => void) {
    page.set({ isInitializationComplete: false });
    dispatch(closePage());
    initialize();
  }

  function onNavigateIn() {
    hasLeft = false;
    if (isReady()) findStore()?.dispatch(onPageBackToFocus(getUrl()));
  }

  function onNavigateOut() {
    hasLeft = true;
    if (page.get().isInitializationComplete) findStore()?.dispatch(onPageExit());
  }

  /** `undefined` while no start has come so far. */
  function findStore(): AppStore | undefined {
    try {
      return getAppStore(core.services.listApi);
    } catch {
      return undefined;
    }
  }

  return {
    getState: page.get,
    subscribe: page.subscribe,

    open(): void {
      isOpen = true;
      beginInitialization();
      const auth = core.applicationContext.getAuthModule();
      const views = core.applicationContext.getViewEventsModule();
      const signIn = auth.subscribeToUserSignedIn(() => onSignInNews(true));
      const signOut = auth.subscribeToUserSignedOut(() => onSignInNews(false));
      const navigateIn = views.getOnNavigateInSubscription(page, onNavigateIn);
      const navigateOut = views.getOnNavigateOutSubscription(page, onNavigateOut);
      unsubscribe = () => {
        auth.unsubscribe(signIn);
        auth.unsubscribe(signOut);
        navigateIn.remove();
        navigateOut.remove();
      };
    },
    close(): void {
      isOpen = false;
      unsubscribe();
      unfollow?.();
      unfollow = undefined;
      findStore()?.dispatch(closePage());
    },
  };
}
