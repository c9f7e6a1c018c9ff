import { STATUS } from '~/sdk/http/status';
import type { AuthModule, HostSubscription } from '~/sdk/model/hostModules';
import { getFailureMessage } from '~/state/getFailureMessage';
import { createSingleFlight } from './singleFlight';

export type SignInCheck = { readonly isRecognized: boolean; readonly wasAskedToSignIn: boolean };

/** The access token of this customer and of nobody else; left out, of whoever the lists held belong to. */
export type GetAccessToken = (directedId?: string) => Promise<string>;

/** Asks the host who is signed in. The host owns the sign-in; we only know what it tells. */
export class AuthenticationHandler {
  /** One check at a time, and one renewal: else the customer would be asked several times at once. */
  readonly runSingleCheck = createSingleFlight<SignInCheck>();
  readonly runSingleRenewal = createSingleFlight<SignInCheck>();

  constructor(
    private readonly getAuthModule: () => AuthModule,
    private readonly getAccessToken: GetAccessToken,
    /** Checks the customer anew, and lets the host ask for a sign-in where need be. */
    private readonly renewSignIn: () => void,
  ) {}

  checkUserRecognized = () => this.getAuthModule().isRecognizedAsync();
  getDirectedIdFromZENTRY = () => this.getAuthModule().getDirectedIdAsync();
  getAccessTokenFromZENTRY: GetAccessToken = (directedId) => this.getAccessToken(directedId);

  /** For requests past the queue of changes. After a failure other than the network's it asks once more. */
  getAccessTokenFromZENTRYOrSignIn: GetAccessToken = async (directedId) => {
    try {
      return await this.getAccessTokenFromZENTRY(directedId);
    } catch (error) {
      if (getFailureMessage(error) === STATUS.NETWORK_FAILURE.text) throw error;
      this.renewSignIn();
      return this.getAccessTokenFromZENTRY(directedId);
    }
  };

  /** Some hosts never end their prompt: news of a sign-in ends it, too. */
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
