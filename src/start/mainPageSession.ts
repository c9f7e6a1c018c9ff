import { getAppStore } from '~/actions/appStore';
import { onUserSignedIn, onUserSignedInAgain } from '~/actions/signIn/customer';
import { onUserSignedOut } from '~/actions/signIn/signIn';
import type { AppStore } from '~/actions/thunk';
import { createObservableState } from '~/core/observableState';
import type { Unsubscribe } from '~/platform/interfaces';
import { catchAndLog } from '~/sdk/config/catchAndLog';
import { stringOr } from '~/sdk/model/reading';
import { directedIdSelector } from '~/state/auth';
import type { Core } from './createCore';
import { continueInitialization, type InitializationOptions, initializeApp } from './initializeApp';
import { closePage, onPageBackToFocus, onPageExit, setupApp } from './page';

export type SessionProperties = Pick<InitializationOptions, 'url' | 'isLoadApp'> & {
  /** Called with `true` after each initialization, even a failed one. */
  readonly initDoneCallBack?: ((isDone: boolean) => void) | undefined;
};

type MainPageState = {
  readonly isAuthenticated: boolean;
  /** Whether an initialization has ended, even with an error. */
  readonly isStateInitialized: boolean;
  /** Whether the last initialization found a signed-in customer and succeeded. */
  readonly isInitializationComplete: boolean;
  readonly initializationError?: unknown;
};

/**
 * Controls one mounted main page. Its content shows only while a customer is signed in and the last initialization has
 * succeeded:
 *
 * - At first, `beginInitialization` restores the stored state, checks the sign-in and loads the customer's data.
 * - A sign-out hides the content at once.
 * - After a sign-in, the same customer gets the content back. For another one, `resumeInitialization` loads the data.
 * - A sign-in or sign-out during an initialization is handled when that ends.
 * - While the host shows another page, this one stays mounted, but its poller and listeners stop.
 */
export function createMainPageSession(core: Core, getProperties: () => SessionProperties) {
  const page = createObservableState<MainPageState>({
    isAuthenticated: false,
    isStateInitialized: false,
    isInitializationComplete: false,
  });
  /** Whether the page is mounted. */
  let isOpen = false;
  /** Whether the host shows another page. This one stays mounted. */
  let hasLeft = false;
  let isInitializing = false;
  /**
   * The host's last event since the initialization began: `true` for a sign-in, `false` for a sign-out. Applied when
   * the initialization ends, because the event is newer than its sign-in check.
   */
  let latestSignInEvent: boolean | undefined;
  /** Whether a customer has signed out since the initialization began: the list may belong to the wrong customer. */
  let hasSignedOut = false;
  /** Directed id of the customer whose data the last initialization loaded. */
  let loadedCustomer = '';
  let unsubscribe = () => {};
  let unsubscribeFromStore: Unsubscribe | undefined;

  /** Ignores a URL that isn't a string: hosts may pass anything. */
  const getUrl = () => stringOr(getProperties().url, undefined);
  let takenUrl: string | undefined;
  function takeUrlOnce(): string | undefined {
    const url = getUrl();
    if (url === takenUrl) return undefined;
    takenUrl = url;
    return url;
  }

  function initialize(run: (options: InitializationOptions) => Promise<void>) {
    isInitializing = true;
    latestSignInEvent = undefined;
    hasSignedOut = false;
    const { isLoadApp } = getProperties();
    const isShown = () => isOpen && !hasLeft;
    run({ url: getUrl(), takeUrlOnce, isLoadApp, isShown, onDone: appInitCallBack }).catch((failure) =>
      appInitCallBack(false, failure),
    );
  }
  const beginInitialization = () => initialize((options) => initializeApp(core, options));
  const resumeInitialization = () => initialize((options) => continueInitialization(core, options, true));

  function appInitCallBack(isSignedIn: boolean, initializationError?: unknown) {
    isInitializing = false;
    catchAndLog(() => getProperties().initDoneCallBack?.(true))();
    const store = findStore();
    if (store) loadedCustomer = directedIdSelector(store.getState());
    if (isOpen) unsubscribeFromStore ??= store?.subscribe(() => reloadForNewCustomer(store));
    const isInitializationComplete = isSignedIn && initializationError === undefined;
    const isAuthenticated = isSignedIn && !hasSignedOut;
    page.set({ isStateInitialized: true, isAuthenticated, isInitializationComplete, initializationError });
    // Log it for developers: the customer only sees a progress indicator.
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
    if (!isInitializing) applySignInEvent(isSignedIn);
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

  /** Until the host has identified the customer, the content stays hidden: it may belong to another one. */
  async function identifyCustomer(store: AppStore) {
    const isIdentified = await store.dispatch(onUserSignedIn()).then(
      () => true,
      () => false,
    );
    if (!isOpen || latestSignInEvent === false || isReady()) return;
    // Let the initialization that has begun in the meantime apply the sign-in when it ends.
    if (isInitializing) latestSignInEvent = true;
    else if (!isIdentified) reload(store, beginInitialization);
    else if (directedIdSelector(store.getState()) === loadedCustomer && page.get().isInitializationComplete) {
      page.set({ isAuthenticated: true });
      if (!hasLeft) store.dispatch(setupApp(getUrl()));
    } else reload(store, resumeInitialization);
  }

  /** Needed because hosts don't report every change of customer: a request or a renewed sign-in may detect it first. */
  function reloadForNewCustomer(store: AppStore) {
    if (!isInitializing && isReady() && directedIdSelector(store.getState()) !== loadedCustomer) {
      reload(store, resumeInitialization);
    }
  }

  /** Another customer needs everything loaded again, even the experiment treatments. */
  function reload({ dispatch }: AppStore, startInitialization: () => void) {
    page.set({ isInitializationComplete: false });
    dispatch(closePage());
    startInitialization();
  }

  function onNavigateIn() {
    hasLeft = false;
    if (isReady()) findStore()?.dispatch(onPageBackToFocus(getUrl()));
  }

  function onNavigateOut() {
    hasLeft = true;
    if (page.get().isInitializationComplete) findStore()?.dispatch(onPageExit());
  }

  /** `undefined` until an initialization has created the state store. */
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
