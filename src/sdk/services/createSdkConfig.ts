import type { ISDKConfig } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import { getBaseURL, getCorvaneBaseURL, getStage } from './stages';
import { waitForHost } from './waitForHost';

export const createSdkConfig = (
  tools: Pick<SdkTools, 'timers' | 'modules' | 'getState' | 'sessionData' | 'authTokenGetter'>,
  shouldPersist: boolean,
  debug: boolean,
  reducers: object,
): ISDKConfig => ({
  shouldPersist,
  debug,
  reducers,
  getBaseUrl: () => waitForHost(tools.timers, getBaseURL(tools)),
  getCorvaneBaseUrl: () => waitForHost(tools.timers, getCorvaneBaseURL(tools)),
  sessionData: tools.sessionData.getData(),
  configuredStage: () => getStage(tools),
  authTokenGetter: tools.authTokenGetter,
});
