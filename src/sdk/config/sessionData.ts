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

  /** Adds the host's current values and those of `record`, which take precedence. Keeps a customer set since the call. */
  async addData(record: ISDKSessionData): Promise<ISDKSessionData> {
    const { directedId: previous } = this.data;
    const { isBeta: _, runtimeVersion: __, ...host } = await readHostValues(this.modules);
    const { currentMarketplaceId, currentLocale } = this.modules.getLocalizationModuleService();
    const { directedId } = this.data;
    const newCustomer = directedId === previous ? {} : { directedId };
    const marketplace = { marketplaceId: currentMarketplaceId, locale: currentLocale };
    this.data = { ...this.data, ...host, ...marketplace, ...record, ...newCustomer };
    return this.data;
  }
}
