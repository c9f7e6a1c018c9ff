import { readHostValues } from '../config/hostValues';
import type { SdkTools } from '../config/tools';
import { waitForHost } from './waitForHost';

type Host = Pick<SdkTools, 'timers' | 'modules'>;

/** Describes the client to the list service. */
export type RequestMetadata = {
  requestType: string;
  applicationName: string;
  applicationVersion: string;
  zentryVersion: string;
  rnVersion: string;
  osName: string;
  osVersion: string;
  appId: string;
  bundleVersion: string;
  isBeta: boolean;
  localeInfo: { marketplaceId: string; localeId: string; marketplaceObfuscatedId: string };
  deviceInfo: { model: string; manufacturer: string };
  stage: string;
  isTest: boolean;
};

/** Reads all values from the host for each request: they may change while the app runs. */
export const getRequestMetadata = ({ timers, modules }: Host): Promise<RequestMetadata> =>
  waitForHost(timers, readMetadata(modules));

async function readMetadata(modules: Host['modules']): Promise<RequestMetadata> {
  const localization = modules.getLocalizationModuleService();
  const { obfuscatedId } = await localization.getMarketplaceInfoAsync();
  const host = await readHostValues(modules);
  const marketplaceId = await localization.getMarketplaceAsync();
  const localeId = await localization.getLocaleAsync();
  const stage = await modules.getSDKConfig().configuredStage();
  return {
    requestType: host.appName.toUpperCase(),
    applicationName: host.appName,
    applicationVersion: host.appVersion,
    zentryVersion: host.frameworkVersion,
    rnVersion: host.runtimeVersion,
    osName: host.deviceOS,
    osVersion: host.osVersion,
    appId: host.appId,
    bundleVersion: host.bundleVersion,
    isBeta: host.isBeta,
    localeInfo: { marketplaceId, localeId, marketplaceObfuscatedId: obfuscatedId },
    deviceInfo: { model: host.deviceModel, manufacturer: host.deviceManufacturer },
    stage,
    isTest: false,
  };
}
