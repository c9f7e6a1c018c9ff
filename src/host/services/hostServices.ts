import { appEvents } from '~/platform/appEvents';
import { nativeModule } from '~/platform/native';
import { createAppInfoService } from './appInfo';
import { createAuthService } from './auth';
import { createCounterLogger } from './counters';
import { createEnvironmentService } from './environment';
import { createLocalizationService } from './localization';
import { createMetricLoggerService } from './metricLogger';

export type HostServices = ReturnType<typeof createHostServices>;

/** All that the shell builds over the app's native modules: once per process, when the screen's code has loaded. */
export function createHostServices() {
  const localizationServiceImpl = createLocalizationService(nativeModule('Localization'));
  const appInfoServiceImpl = createAppInfoService(nativeModule('AppInfo'));
  const environmentServiceImpl = createEnvironmentService(nativeModule('Environment'), nativeModule('AppInfo'));
  const metricLoggerServiceImpl = createMetricLoggerService(nativeModule('MetricLogger'));
  const KOVALogger = createCounterLogger(metricLoggerServiceImpl, localizationServiceImpl, appInfoServiceImpl);
  const authServiceImpl = createAuthService(nativeModule('Auth'), appEvents, KOVALogger);
  return {
    localizationServiceImpl,
    appInfoServiceImpl,
    environmentServiceImpl,
    metricLoggerServiceImpl,
    KOVALogger,
    authServiceImpl,
  };
}
