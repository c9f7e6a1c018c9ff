import { readHostValues } from './hostValues';
import type { SDKModuleInjectionManager } from './moduleInjection';

/** Session and device data in every analytics event. */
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

  /** Takes effect immediately, even if the host fails to supply the rest. */
  setCustomer(directedId: string): void {
    this.data = { ...this.data, directedId };
  }

  /** Adds the host's current values and those of `record`, which take precedence. */
  async addData(record: ISDKSessionData): Promise<ISDKSessionData> {
    const { isBeta: _, runtimeVersion: __, ...host } = await readHostValues(this.modules);
    const { currentMarketplaceId, currentLocale } = this.modules.getLocalizationModuleService();
    this.data = { ...this.data, ...host, marketplaceId: currentMarketplaceId, locale: currentLocale, ...record };
    return this.data;
  }
}
