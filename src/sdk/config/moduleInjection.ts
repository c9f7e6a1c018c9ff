import type {
  AppInfoModule,
  AuthModule,
  EnvironmentModule,
  LocalizationModule,
  MetricLoggerModule,
} from '../model/hostModules';
import type { ISDKConfig } from './sdkConfig';

type Slots = {
  appInfo: AppInfoModule;
  auth: AuthModule;
  environment: EnvironmentModule;
  localization: LocalizationModule;
  metricLogger: MetricLoggerModule;
  config: ISDKConfig;
};

/** Holds the host's modules for the SDK. Each getter throws until its module has been set. */
export class SDKModuleInjectionManager {
  private readonly slots: Partial<Slots> = {};

  setAppInfoService(service: AppInfoModule) {
    this.slots.appInfo = service;
  }
  setAuthService(service: AuthModule) {
    this.slots.auth = service;
  }
  setEnvironmentService(service: EnvironmentModule) {
    this.slots.environment = service;
  }
  setLocalizationModuleService(service: LocalizationModule) {
    this.slots.localization = service;
  }
  setMetricLoggerModuleService(service: MetricLoggerModule) {
    this.slots.metricLogger = service;
  }
  setSDKConfig(config: ISDKConfig) {
    this.slots.config = config;
  }

  getAppInfoService = () => this.get('appInfo');
  getAuthService = () => this.get('auth');
  getEnvironmentService = () => this.get('environment');
  getLocalizationModuleService = () => this.get('localization');
  getMetricLoggerModuleService = () => this.get('metricLogger');
  getSDKConfig = () => this.get('config');

  private get<Name extends keyof Slots>(name: Name): Slots[Name] {
    const service = this.slots[name];
    if (!service) throw new Error(`The list SDK's ${name} module has not been set`);
    return service;
  }
}
