import type { RandomBytes } from '~/platform/interfaces';
import { uuidV4 } from '~/platform/uuid';
import type { SDKModuleInjectionManager } from '~/sdk/config/moduleInjection';

export type AppSession = {
  appName?: string;
  marketplaceId?: string;
  locale?: string;
  osVersion?: string;
  deviceOS?: string;
  appVersion?: string;
  zentryVersion?: string;
  deviceModel?: string;
  deviceManufacturer?: string;
  firstTimeApp?: boolean;
  appId?: string;
};

/**
 * The app and device data for analytics events and the list menu. Create one instance per process: its `sessionId` is
 * used in the application's state and events. `SessionManager` has another id, for the list SDK, ads and completions.
 */
export class AppSessionData {
  readonly sessionId: string;
  isDataInitialized = false;
  private data: AppSession = {};
  private build: Promise<void> | undefined;

  constructor(
    private readonly modules: SDKModuleInjectionManager,
    randomBytes: RandomBytes,
  ) {
    this.sessionId = uuidV4(randomBytes);
  }

  /**
   * Returns an empty object until the data has loaded. The first call starts loading, as does the next after a failure.
   */
  getSessionData(): AppSession {
    if (!this.isDataInitialized) this.startBuild();
    return this.data;
  }

  getIsFirstTimeApp = () => this.data.firstTimeApp;

  setFirstTimeApp(firstTimeApp: boolean): void {
    this.data = { ...this.data, firstTimeApp };
  }

  private startBuild() {
    this.build ??= this.read()
      .then((data) => {
        this.data = { ...this.data, ...data };
        this.isDataInitialized = true;
      })
      .catch(() => undefined)
      .finally(() => {
        this.build = undefined;
      });
  }

  private async read(): Promise<AppSession> {
    const app = this.modules.getAppInfoService();
    const localization = this.modules.getLocalizationModuleService();
    const environment = this.modules.getEnvironmentService();
    return {
      appName: app.APP_NAME,
      marketplaceId: localization.currentMarketplaceId,
      locale: localization.currentLocale,
      osVersion: app.OS_VERSION,
      deviceOS: app.OS,
      appVersion: app.APP_VERSION,
      zentryVersion: await app.getFrameworkVersionAsync(),
      deviceModel: environment.getDeviceModel(),
      deviceManufacturer: environment.getDeviceManufacturer(),
      appId: await app.getApplicationInstallIdAsync(),
    };
  }
}
