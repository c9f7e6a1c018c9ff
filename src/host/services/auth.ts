import type { appEvents } from '~/platform/appEvents';
import type { AppModules } from '~/platform/appModules';
import type { AuthModule } from '~/sdk/model/hostModules';
import { type CounterLogger, EVENT } from './counters';

const UserSignedInEventName = 'UserSignedIn';
const UserSignedOutEventName = 'UserSignedOut';

type Subscription = { remove(): void };
export interface AuthService extends AuthModule {
  subscribeToUserSignedIn(callback: () => void): Subscription;
  subscribeToUserSignedOut(callback: () => void): Subscription;
  unsubscribe(subscription: Subscription): void;
}

export function createAuthService(
  native: AppModules['Auth'],
  events: typeof appEvents,
  counters: CounterLogger,
): AuthService {
  return {
    isRecognizedAsync: () => native.isRecognizedAsync(),
    async getUserInfoAsync() {
      const user = await native.getUserInfoAsync();
      return {
        fullName: user.fullName ?? '',
        email: user.email ?? '',
        directedId: user.directedId ?? '',
        givenName: user.givenName ?? '',
        isBusiness: user.isBusiness ?? false,
        isKibbo: user.isKibbo ?? false,
        isSolvo: user.isSolvo ?? false,
        isRecognized: user.isRecognized ?? false,
      };
    },
    getAccessTokenAsync: () => native.getAccessTokenAsync(),
    getDirectedIdAsync: () => native.getDirectedIdAsync(),
    async promptSignInAsync() {
      // This app has no sign-in prompt: customers sign in on its account tab.
      counters.logCounterToKOVA(EVENT.PROMPT_SIGN_IN, 1);
      return true;
    },
    subscribeToUserSignedIn: (callback) => events.subscribe(UserSignedInEventName, () => callback()),
    subscribeToUserSignedOut: (callback) => events.subscribe(UserSignedOutEventName, () => callback()),
    unsubscribe: (subscription) => subscription.remove(),
  };
}
