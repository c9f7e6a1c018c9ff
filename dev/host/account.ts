import type { UserInfo } from '~/sdk/model/hostModules';
import { ann, type Person, sam } from '../services/people';
import type { HostSettings } from './settings';

export const people = { ann, sam };

/** The mock app's account module. It returns the customer from the settings, and throws if there is none. */
export function createAccount(settings: () => HostSettings) {
  const person = (): Person | undefined => {
    const { user } = settings();
    return user && people[user.name];
  };
  const requireSignedIn = (): Person => {
    const customer = person();
    if (!customer) throw new Error('No customer is signed in');
    return customer;
  };
  return {
    isRecognizedAsync: async () => person() !== undefined,
    getAccessTokenAsync: async () => requireSignedIn().accessToken,
    getDirectedIdAsync: async () => requireSignedIn().directedId,
    async getUserInfoAsync(): Promise<UserInfo> {
      const { directedId, fullName, givenName } = requireSignedIn();
      const isSolvo = settings().user?.isSolvo ?? false;
      const email = `${givenName.toLowerCase()}@greyvale.example`;
      return { directedId, fullName, givenName, email, isRecognized: true, isSolvo, isBusiness: false, isKibbo: false };
    },
  };
}

/** The app's sign-in prompt: `open` resolves when `close` is called, after the customer has signed in or declined. */
export function createSignInPrompt() {
  const pendingPrompts: (() => void)[] = [];
  return {
    open: () => new Promise<void>((close) => pendingPrompts.push(close)),
    close() {
      for (const close of pendingPrompts.splice(0)) close();
    },
  };
}
export type SignInPrompt = ReturnType<typeof createSignInPrompt>;
