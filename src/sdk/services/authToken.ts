import type { AuthTokenGetter } from '../config/sdkConfig';
import type { SdkDependencies } from '../config/tools';
import { RequestError } from '../http/requestError';
import { STATUS } from '../http/status';
import { isValidDirectedId } from '../model/directedId';
import type { AuthModule } from '../model/hostModules';

const HOST_IS_OFFLINE = 'No Internet access';

/**
 * Every request of the list service passes here. Another customer may sign in at any moment, between the two questions
 * too: no change of the one may go out with the token of the other.
 */
export function createAuthTokenGetter(
  getAuthService: () => AuthModule,
  { getQueueOwner, onCustomerChange }: Pick<SdkDependencies, 'getQueueOwner' | 'onCustomerChange'>,
): AuthTokenGetter {
  async function getSignedInCustomer(auth: AuthModule) {
    const directedId = await auth.getDirectedIdAsync();
    if (isValidDirectedId(directedId) && directedId !== getQueueOwner()) onCustomerChange(directedId);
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
      throw isOffline ? new RequestError(STATUS.NETWORK_FAILURE.text, false) : error;
    }
    throw new RequestError(STATUS.AUTHENTICATION_FAILURE.text, false);
  };
}
