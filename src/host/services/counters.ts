import { Platform } from 'react-native';
import type { AppInfoModule, LocalizationModule } from '~/sdk/model/hostModules';
import type { HostMetricEvent, MetricLoggerService } from './metricLogger';

/** What the shell counts about itself. */
export const EVENT = {
  PROMPT_SIGN_IN: 'Prompt_sign_in',
  GET_PACKAGE_VERSION_ERROR: 'Get_package_version_error',
} as const;

export type CounterLogger = { logCounterToKOVA(name: string, count: number): void };

export function createCounterLogger(
  metricLogger: MetricLoggerService,
  localization: LocalizationModule,
  appInfo: AppInfoModule,
): CounterLogger {
  const addPivots = (event: HostMetricEvent) =>
    event.addString('MarketplaceID', localization.currentMarketplaceId).addString(versionKey(), appInfo.APP_VERSION);
  return {
    logCounterToKOVA(name, count) {
      // A counter that cannot be delivered must not disturb what it counts.
      addPivots(metricLogger.createMetricEvent())
        .addCounter(name, count)
        .record()
        .catch(() => {});
    },
  };
}

function versionKey(): string {
  if (Platform.OS === 'ios') return 'GvmMobileIOS:version';
  if (Platform.OS === 'android') return 'GvmMobileAndroid:version';
  return 'GvmMobile:version';
}
