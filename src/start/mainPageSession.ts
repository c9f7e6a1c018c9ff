import { getAppStore } from '~/actions/appStore';
import { onUserSignedIn, onUserSignedInAgain } from '~/actions/signIn/customer';
import { onUserSignedOut } from '~/actions/signIn/signIn';
import type { AppStore } from '~/actions/thunk';
import { createObservableState } from '~/core/observableState';
import type { Unsubscribe } from '~/platform/interfaces';
import { stringOr } from '~/sdk/model/reading';
import { directedIdSelector } from '~/state/auth';
import type { Core } from './createCore';
import { continueInitialization, type InitializationOptions, initializeApp } from './initializeApp';
import { closePage, onPageBackToFocus, onPageExit, setupApp } from './page';

export type SessionProperties = Pick<InitializationOptions, 'url' | 'isLoadApp'> & {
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
export function createMainPageSession(core: Core, getProperties: () => SessionProperties) {
  const page = createObservableState<MainPageState>({
    isAuthenticated: false,
    isStateInitialized: false,
    isInitializationComplete: false,
  });
  let isOpen = false;
  let hasLeft = false;
  let isStarting = false;
  /** What the host has told of the customer since the last attempt began. It is newer than what the attempt finds. */
  let latestSignInEvent: boolean | undefined;
  /** Somebody has signed out since then: until the host names a customer, the list may be another's. */
  let hasSignedOut = false;
  /** For whom the page was made ready. */
  let customer = '';
  let unsubscribe = () => {};
  let unsubscribeFromStore: Unsubscribe | undefined;

  /** From outside: whatever else a host hands over costs the address, not the start. */
  const getUrl = () => stringOr(getProperties().url, undefined);
  let takenUrl: string | undefined;
  function takeUrlOnce(): string | undefined {
    const url = getUrl();
    if (url === takenUrl) return undefined;
    takenUrl = url;
    return url;
  }

  function start(attempt: (options: InitializationOptions) => Promise<void>) {
    isStarting = true;
    latestSignInEvent = undefined;
    hasSignedOut = false;
    const { isLoadApp } = getProperties();
    const isShown = () => isOpen && !hasLeft;
    attempt({ url: getUrl(), takeUrlOnce, isLoadApp, isShown, onDone: appInitCallBack }).catch((failure) =>
      appInitCallBack(false, failure),
    );
  }
  const beginInitialization = () => start((options) => initializeApp(core, options));
  const resumeInitialization = () => start((options) => continueInitialization(core, options, true));

  function appInitCallBack(isSignedIn: boolean, initializationError?: unknown) {
    isStarting = false;
    getProperties().initDoneCallBack?.(true);
    const store = findStore();
    if (store) customer = directedIdSelector(store.getState());
    if (isOpen) unsubscribeFromStore ??= store?.subscribe(() => reloadForNewCustomer(store));
    const isInitializationComplete = isSignedIn && initializationError === undefined;
    const isAuthenticated = isSignedIn && !hasSignedOut;
    page.set({ isStateInitialized: true, isAuthenticated, isInitializationComplete, initializationError });
    // Customers see a page that goes on loading. Whoever looks for the reason finds it here.
    if (initializationError !== undefined) console.error(initializationError);
    if (latestSignInEvent !== undefined) applySignInEvent(latestSignInEvent);
  }

  const isReady = () => page.get().isAuthenticated && page.get().isInitializationComplete;

  function onSignInEvent(isSignedIn: boolean) {
    latestSignInEvent = isSignedIn;
    if (!isSignedIn) {
      hasSignedOut = true;
      page.set({ isAuthenticated: false });
    }
    if (!isStarting) applySignInEvent(isSignedIn);
  }

  function applySignInEvent(isSignedIn: boolean) {
    if (!isOpen) return;
    const store = findStore();
    if (!isSignedIn) {
      store?.dispatch(onUserSignedOut());
      store?.dispatch(closePage());
    } else if (!store) beginInitialization();
    else if (isReady()) store.dispatch(onUserSignedInAgain()).catch(() => undefined);
    else void identifyCustomer(store);
  }

  /** Until the host has named the customer, nobody sees the list again: it may be another's. */
  async function identifyCustomer(store: AppStore) {
    const isIdentified = await store.dispatch(onUserSignedIn()).then(
      () => true,
      () => false,
    );
    if (!isOpen || latestSignInEvent === false || isReady()) return;
    if (isStarting) latestSignInEvent = true;
    else if (!isIdentified) reload(store, beginInitialization);
    else if (directedIdSelector(store.getState()) === customer && page.get().isInitializationComplete) {
      page.set({ isAuthenticated: true });
      if (!hasLeft) store.dispatch(setupApp(getUrl()));
    } else reload(store, resumeInitialization);
  }

  /** The host need not say a word of another customer: a request may meet them first, or a renewed sign-in. */
  function reloadForNewCustomer(store: AppStore) {
    if (!isStarting && isReady() && directedIdSelector(store.getState()) !== customer) {
      reload(store, resumeInitialization);
    }
  }

  /** For another customer everything comes anew, down to the treatments. */
  function reload({ dispatch }: AppStore, initialize: () => void) {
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
      const signIn = auth.subscribeToUserSignedIn(() => onSignInEvent(true));
      const signOut = auth.subscribeToUserSignedOut(() => onSignInEvent(false));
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
      unsubscribeFromStore?.();
      unsubscribeFromStore = undefined;
      findStore()?.dispatch(closePage());
    },
  };
}
