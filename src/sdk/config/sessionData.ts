import { readHostValues } from './hostValues';
import type { SDKModuleInjectionManager } from './moduleInjection';

/** What every business event tells of the session and the device. */
export type ISDKSessionData = {
  screenHeight?: number;
  screenWidth?: number;
  sessionId?: string;
  sessionStartTime?: number;
  appName?: string;
  osVersion?: string;
  deviceOS?: string;
  appVersion?: string;
  appId?: string;
  frameworkVersion?: string;
  deviceModel?: string;
  deviceManufacturer?: string;
  bundleVersion?: string;
  marketplaceId?: string;
  locale?: string;
  directedId?: string;
};

export class SDKSessionData {
  private data: ISDKSessionData = {};

  constructor(private readonly modules: SDKModuleInjectionManager) {}

  getData = () => this.data;

  /** Holds at once, also where the host fails to tell the rest. */
  setCustomer(directedId: string): void {
    this.data = { ...this.data, directedId };
  }

  /** The record given wins over the host's values, and these over what was known before. */
  async addData(record: ISDKSessionData): Promise<ISDKSessionData> {
    const { isBeta: _, runtimeVersion: __, ...host } = await readHostValues(this.modules);
    const { currentMarketplaceId, currentLocale } = this.modules.getLocalizationModuleService();
    this.data = { ...this.data, ...host, marketplaceId: currentMarketplaceId, locale: currentLocale, ...record };
    return this.data;
  }
}
