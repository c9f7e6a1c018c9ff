import type { ISDKConfig } from '../config/sdkConfig';
import type { SdkTools } from '../config/tools';
import { getBaseURL, getCorvaneBaseURL, getStage } from './stages';

export const createSdkConfig = (
  tools: Pick<SdkTools, 'modules' | 'getState' | 'sessionData' | 'authTokenGetter'>,
  shouldPersist: boolean,
  debug: boolean,
  reducers: object,
): ISDKConfig => ({
  shouldPersist,
  debug,
  reducers,
  getBaseUrl: () => getBaseURL(tools),
  getCorvaneBaseUrl: () => getCorvaneBaseURL(tools),
  sessionData: tools.sessionData.getData(),
  configuredStage: () => getStage(tools),
  authTokenGetter: tools.authTokenGetter,
});
