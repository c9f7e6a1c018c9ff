import type { IHttpHeadersDelegationHandler, ISDKConfig } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import { DefaultListSDKDataService } from '../http/dataService';
import { blameHost } from '../http/requestError';
import { firstOf } from './firstOf';
import { TarvinRESTService } from './listServiceV1';
import { TarvinRESTServiceV2 } from './listServiceV2';
import type { ClientTools } from './serviceClient';
import { createHttpHeadersDelegationHandlerForSharing } from './sharingHeaders';

type Connection = { config: ISDKConfig; baseUrl: string };

/**
 * Hands out the list service's clients. Between the first step of a request and the last another customer may sign in:
 * each client keeps to the customer for whom it was asked for.
 */
export function createListServices(
  tools: ClientTools & Pick<SdkTools, 'networkClient' | 'getOwner'>,
): SdkTools['services'] {
  const dataService = new DefaultListSDKDataService(tools.networkClient);

  async function connect(): Promise<Connection> {
    const config = tools.modules.getSDKConfig();
    return { config, baseUrl: await config.getBaseUrl() };
  }

  const clientOf =
    <Client>(
      Service: new (...values: ConstructorParameters<typeof TarvinRESTService>) => Client,
      getConnection: () => Promise<Connection>,
    ) =>
    async (owner = tools.getOwner(), handler?: IHttpHeadersDelegationHandler): Promise<Client> => {
      const { config, baseUrl } = await getConnection().catch(blameHost);
      const getToken = () => config.authTokenGetter(owner);
      return new Service(tools, baseUrl, dataService, getToken, handler ?? config.httpHeadersDelegationHandler);
    };

  const v1 = clientOf(TarvinRESTService, firstOf(connect));
  const v2 = clientOf(TarvinRESTServiceV2, firstOf(connect));
  const forSharing = clientOf(TarvinRESTService, connect);
  return {
    v1: (customer) => v1(customer),
    v2: () => v2(),
    forSharing: (shareId) => forSharing(undefined, createHttpHeadersDelegationHandlerForSharing(shareId)),
  };
}
