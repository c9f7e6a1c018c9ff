import type { AuthTokenGetter } from '../config/sdkConfig';
import type { SdkDependencies } from '../config/tools';
import { RequestError } from '../http/requestError';
import { STATUS } from '../http/status';
import { isValidDirectedId } from '../model/directedId';
import type { AuthModule } from '../model/hostModules';

const HOST_IS_OFFLINE = 'No Internet access';

/**
 * Supplies the access token for every request to the list service. Reads the directed id before and after the token:
 * another customer may sign in at any time, and no change may be sent with another customer's token.
 */
export function createAuthTokenGetter(
  getAuthService: () => AuthModule,
  { getQueueOwner, onCustomerChange }: Pick<SdkDependencies, 'getQueueOwner' | 'onCustomerChange'>,
): AuthTokenGetter {
  async function getSignedInCustomer(auth: AuthModule) {
    const owner = getQueueOwner();
    // A host that fails to name the customer is treated like one that doesn't know the id yet.
    const directedId = await auth.getDirectedIdAsync().catch(() => undefined);
    if (isValidDirectedId(directedId)) {
      // If another customer has signed in since the call, the response still names the former one.
      const isLate = owner !== getQueueOwner();
      if (directedId !== owner && !isLate) onCustomerChange(directedId);
    } else if (getQueueOwner() !== undefined && (await auth.isRecognizedAsync())) {
      // The customer is still signed in: without this, pending changes would be rejected and the lists reset.
      throw createNetworkError();
    }
    return directedId;
  }

  return async (requestedCustomer) => {
    const auth = getAuthService();
    try {
      const signedIn = await getSignedInCustomer(auth);
      const customer = requestedCustomer ?? getQueueOwner() ?? signedIn;
      const token = signedIn === customer ? await auth.getAccessTokenAsync() : undefined;
      if (token !== undefined && (await getSignedInCustomer(auth)) === customer) return token;
    } catch (error) {
      const isOffline = error instanceof Error && error.message === HOST_IS_OFFLINE;
      throw isOffline ? createNetworkError() : error;
    }
    throw new RequestError(STATUS.AUTHENTICATION_FAILURE.text, false);
  };
}

const createNetworkError = () => new RequestError(STATUS.NETWORK_FAILURE.text, false);
