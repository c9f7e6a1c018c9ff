import { getAppStore } from '~/actions/appStore';
import { onUserSignedIn } from '~/actions/signIn/customer';
import { onUserSignedOut } from '~/actions/signIn/signIn';
import type { AppStore } from '~/actions/thunk';
import { createLiveState } from '~/core/liveState';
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
  let unsubscribe = () => {};

  /** From outside: whatever else a host hands over costs the address, not the start. */
  const getUrl = () => textOr(getProperties().url, undefined);

  function start(attempt: (opening: Opening) => Promise<void>) {
    isStarting = true;
    signInNews = undefined;
    const { isLoadApp } = getProperties();
    const isShown = () => isOpen && !hasLeft;
    attempt({ url: getUrl(), isLoadApp, isShown, onDone: appInitCallBack }).catch((failure) =>
      appInitCallBack(false, failure),
    );
  }
  const beginInitialization = () => start((opening) => initializeApp(core, opening));
  const resumeInitialization = () => start((opening) => continueInitialization(core, opening, true));

  function appInitCallBack(isSignedIn: boolean, initializationError?: unknown) {
    isStarting = false;
    getProperties().initDoneCallBack?.(true);
    const isInitializationComplete = isSignedIn && initializationError === undefined;
    const isAuthenticated = isSignedIn && signInNews === undefined;
    page.set({ isStateInitialized: true, isAuthenticated, isInitializationComplete, initializationError });
    // Customers see a page that goes on loading. Whoever looks for the reason finds it here.
    if (initializationError !== undefined) console.error(initializationError);
    if (signInNews !== undefined) followSignIn(signInNews);
  }

  function onSignInNews(isSignedIn: boolean) {
    signInNews = isSignedIn;
    if (!isSignedIn) page.set({ isAuthenticated: false });
    if (!isStarting) followSignIn(isSignedIn);
  }

  function followSignIn(isSignedIn: boolean) {
    if (!isOpen) return;
    const store = findStore();
    if (!isSignedIn) {
      store?.dispatch(onUserSignedOut());
      store?.dispatch(closePage());
    } else if (store) void welcome(store);
    else beginInitialization();
  }

  /** Until the host has named the customer, nobody sees the list again: it may be another's. */
  async function welcome({ dispatch, getState }: AppStore) {
    const former = directedIdSelector(getState());
    const isNamed = await dispatch(onUserSignedIn()).then(
      () => true,
      () => false,
    );
    if (!isOpen || signInNews === false) return;
    const isSame = isNamed && directedIdSelector(getState()) === former;
    if (isStarting) signInNews = true;
    else if (isSame && page.get().isInitializationComplete) {
      page.set({ isAuthenticated: true });
      if (!hasLeft) dispatch(setupApp(getUrl()));
    } else {
      // For another customer everything is to be loaded anew, down to the treatments.
      dispatch(closePage());
      page.set({ isInitializationComplete: false });
      if (isNamed) resumeInitialization();
      else beginInitialization();
    }
  }

  function onNavigateIn() {
    hasLeft = false;
    const { isAuthenticated, isInitializationComplete } = page.get();
    if (isAuthenticated && isInitializationComplete) findStore()?.dispatch(onPageBackToFocus(getUrl()));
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
      findStore()?.dispatch(closePage());
    },
  };
}
