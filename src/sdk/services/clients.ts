import type { IHttpHeadersDelegationHandler, ISDKConfig } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import { DefaultListSDKDataService } from '../http/dataService';
import { throwAsHostError } from '../http/requestError';
import { cacheFirstSuccess } from './cacheFirstSuccess';
import { TarvinRESTService } from './listServiceV1';
import { TarvinRESTServiceV2 } from './listServiceV2';
import type { ClientTools } from './serviceClient';
import { createHttpHeadersDelegationHandlerForSharing } from './sharingHeaders';

type Connection = { config: ISDKConfig; baseUrl: string };

/**
 * Creates the clients of the list service. Each is bound to one customer, because another may sign in while a request
 * is being prepared.
 */
export function createListServices(
  tools: ClientTools & Pick<SdkTools, 'networkClient' | 'getQueueOwner'>,
): SdkTools['services'] {
  const dataService = new DefaultListSDKDataService(tools.networkClient);

  async function connect(): Promise<Connection> {
    const config = tools.modules.getSDKConfig();
    return { config, baseUrl: await config.getBaseUrl() };
  }

  const createClientFactory =
    <Client>(
      Service: new (...values: ConstructorParameters<typeof TarvinRESTService>) => Client,
      getConnection: () => Promise<Connection>,
    ) =>
    async (owner = tools.getQueueOwner(), handler?: IHttpHeadersDelegationHandler): Promise<Client> => {
      const { config, baseUrl } = await getConnection().catch(throwAsHostError);
      const getToken = () => config.authTokenGetter(owner);
      return new Service(tools, baseUrl, dataService, getToken, handler ?? config.httpHeadersDelegationHandler);
    };

  const v1 = createClientFactory(TarvinRESTService, cacheFirstSuccess(connect));
  const v2 = createClientFactory(TarvinRESTServiceV2, cacheFirstSuccess(connect));
  const forSharing = createClientFactory(TarvinRESTService, connect);
  return {
    v1: (customer) => v1(customer),
    v2: () => v2(),
    forSharing: (shareId) => forSharing(undefined, createHttpHeadersDelegationHandlerForSharing(shareId)),
  };
}
