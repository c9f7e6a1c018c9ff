import type { Timers } from '~/platform/interfaces';
import { STATUS } from '~/sdk/http/status';
import type { AuthModule, HostSubscription } from '~/sdk/model/hostModules';
import { askUntilHostResponds } from '~/sdk/services/waitForHost';
import { getFailureMessage } from '~/state/getFailureMessage';
import { createSingleFlight } from './singleFlight';

export type SignInCheck = { readonly isRecognized: boolean; readonly wasAskedToSignIn: boolean };

/** Rejects unless this customer is signed in. The default is the customer who owns the activity queue. */
export type GetAccessToken = (directedId?: string) => Promise<string>;

/** Asks the host, which owns the sign-in, who is signed in. */
export class AuthenticationHandler {
  /** Allow one check and one renewal at a time: parallel ones would prompt the customer repeatedly. */
  readonly runSingleCheck = createSingleFlight<SignInCheck>();
  readonly runSingleRenewal = createSingleFlight<SignInCheck>();

  constructor(
    private readonly timers: Timers,
    private readonly getAuthModule: () => AuthModule,
    private readonly getAccessToken: GetAccessToken,
    /** Checks the sign-in again, with a prompt if needed. */
    private readonly renewSignIn: () => void,
  ) {}

  checkUserRecognized = () => askUntilHostResponds(this.timers, () => this.getAuthModule().isRecognizedAsync());
  getDirectedIdFromZENTRY = () => askUntilHostResponds(this.timers, () => this.getAuthModule().getDirectedIdAsync());
  getAccessTokenFromZENTRY: GetAccessToken = (directedId) => this.getAccessToken(directedId);

  /** For requests that bypass the activity queue. Unless the network failed, starts a renewal and retries at once. */
  getAccessTokenFromZENTRYOrSignIn: GetAccessToken = async (directedId) => {
    try {
      return await this.getAccessTokenFromZENTRY(directedId);
    } catch (error) {
      if (getFailureMessage(error) === STATUS.NETWORK_FAILURE.text) throw error;
      this.renewSignIn();
      return this.getAccessTokenFromZENTRY(directedId);
    }
  };

  /** Also resolves on a sign-in event: some hosts never settle their prompt. */
  async promptUserSignIn(): Promise<void> {
    const auth = this.getAuthModule();
    let subscription: HostSubscription | undefined;
    const signedIn = new Promise<void>((resolve) => {
      subscription = auth.subscribeToUserSignedIn(resolve);
    });
    try {
      await Promise.race([auth.promptSignInAsync(), signedIn]);
    } finally {
      if (subscription) auth.unsubscribe(subscription);
    }
  }

  subscribeToAuthEvents(onSignIn: () => void, onSignOut: () => void) {
    const auth = this.getAuthModule();
    return {
      signInEventSubscription: auth.subscribeToUserSignedIn(onSignIn),
      signOutEventSubscription: auth.subscribeToUserSignedOut(onSignOut),
    };
  }

  unsubscribeToAuthEvents(...subscriptions: readonly HostSubscription[]): void {
    for (const subscription of subscriptions) if (subscription) this.getAuthModule().unsubscribe(subscription);
  }
}
