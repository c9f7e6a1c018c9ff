import { createObservableState } from '~/core/observableState';
import { appEvents } from '~/platform/appEvents';
import { nativeModule } from '~/platform/native';
import { systemTimers } from '~/platform/time';
import { fieldsOf } from '~/sdk/model/reading';
import { isBoolean } from '~/sdk/model/typeGuards';
import { askUntilHostResponds } from '~/sdk/services/waitForHost';
import { EVENT } from './services/counters';
import type { HostServices } from './services/hostServices';

export type ShellState = {
  readonly isAuthenticated: boolean;
  readonly isOnboardingDone: boolean;
  readonly hasError: boolean;
  /** Whether the customer is on the app's page with the shopping list. */
  readonly isNavigateIn: boolean;
  /** Whether the app was in the foreground at the start. */
  readonly isAppInForeground: boolean;
  /** Whether the app has responded to all requests of the start. */
  readonly isStateInitialized: boolean;
};

const initialState: ShellState = {
  isAuthenticated: false,
  isOnboardingDone: false,
  hasError: false,
  isNavigateIn: false,
  isAppInForeground: true,
  isStateInitialized: false,
};

const BIEvent = {
  NAVIGATE_IN: 'Navigate_in',
  NAVIGATE_OUT: 'Navigate_out',
  GVM_ONBOARDING_START: 'GVM_onboarding_start',
  GVM_ONBOARDING_END: 'GVM_onboarding_end',
} as const;

/** Returns the page to show, as its test id. */
export function pageFor(state: ShellState) {
  if (state.hasError) return 'ErrorView';
  if (!state.isStateInitialized) return 'LoadingView';
  if (!state.isAuthenticated) return 'UnAuthView';
  if (!state.isOnboardingDone && state.isNavigateIn) return 'OnboardingView';
  return 'NSLView';
}

export type Shell = ReturnType<typeof createShell>;

/** Tracks sign-ins, navigation and errors in the app, to decide which page to show. */
export function createShell(services: HostServices, launchProperties: unknown) {
  const { authServiceImpl: auth, viewEventsModuleImpl: views, storageService, KOVALogger, logBIEvent } = services;
  const state = createObservableState<ShellState>({ ...initialState, ...readLaunchProperties(launchProperties) });
  services.root.getAppState = state.get;

  /** Changes since the requests of the start were sent. They are newer than the responses. */
  let updatesSinceRequest: Partial<ShellState> = {};
  let navigateInTimer: ReturnType<typeof setTimeout> | undefined;
  let subscriptions: readonly { remove(): void }[] = [];

  function update(changes: Partial<ShellState>) {
    updatesSinceRequest = { ...updatesSinceRequest, ...changes };
    state.set(changes);
  }

  async function loadInitialState() {
    updatesSinceRequest = {};
    try {
      const [isAuthenticated, isOnboardingDone, isAppInForeground] = await askUntilHostResponds(systemTimers, () =>
        Promise.all([
          auth.isRecognizedAsync(),
          storageService.hasViewedShoppingListAsync(),
          nativeModule('AppInfo').isAppInForegroundAsync(),
        ]),
      );
      state.set({
        isAuthenticated,
        isOnboardingDone,
        isAppInForeground,
        ...updatesSinceRequest,
        isStateInitialized: true,
      });
    } catch {
      state.set({ hasError: true });
    }
  }

  function onNavigateIn() {
    if (state.get().isAuthenticated) logBIEvent(BIEvent.NAVIGATE_IN);
    // Wait for the next task: other listeners of this event must run before the page changes.
    clearTimeout(navigateInTimer);
    navigateInTimer = setTimeout(() => update({ isNavigateIn: true }), 0);
  }

  function onNavigateOut() {
    if (state.get().isAuthenticated) logBIEvent(BIEvent.NAVIGATE_OUT);
    clearTimeout(navigateInTimer);
    update({ isNavigateIn: false });
  }

  return {
    getState: state.get,
    subscribe: state.subscribe,

    open(): void {
      subscriptions = [
        auth.subscribeToUserSignedIn(() => update({ isAuthenticated: true })),
        auth.subscribeToUserSignedOut(() => update({ isAuthenticated: false })),
        appEvents.subscribe(EVENT.GLOBAL_EXCEPTION, () => update({ hasError: true })),
        views.getOnNavigateInSubscription(state, onNavigateIn),
        views.getOnNavigateOutSubscription(state, onNavigateOut),
      ];
      void loadInitialState();
    },
    close(): void {
      clearTimeout(navigateInTimer);
      for (const subscription of subscriptions) subscription.remove();
    },

    onResetErrorStatus(): void {
      update({ hasError: false });
      if (!state.get().isStateInitialized) void loadInitialState();
    },
    onOnboardingStart: () => logBIEvent(BIEvent.GVM_ONBOARDING_START),
    onOnboardingDone(): void {
      storageService
        .saveShoppingListStatusAsync(true)
        .catch(() => KOVALogger.logCounterToKOVA(EVENT.SAVE_SHOPPING_LIST_STATUS_ERROR, 1));
      update({ isOnboardingDone: true });
      logBIEvent(BIEvent.GVM_ONBOARDING_END);
    },
    onComponentException(): void {
      KOVALogger.logCounterToKOVA(EVENT.COMPONENT_EXCEPTION, 1);
      update({ hasError: true });
    },
  };
}

/** The app can pass parts of the state when it starts the screen. */
function readLaunchProperties(properties: unknown): Partial<ShellState> {
  const entries = Object.entries(fieldsOf(properties)).filter(
    ([name, value]) => name in initialState && isBoolean(value),
  );
  return Object.fromEntries(entries);
}
