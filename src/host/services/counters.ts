import { Platform } from 'react-native';
import type { AppInfoModule, LocalizationModule } from '~/sdk/model/hostModules';
import type { HostMetricEvent, MetricLoggerService } from './metricLogger';

/** The shell's own counters. */
export const EVENT = {
  NAVIGATE_TO_URL: 'Navigate_to_url',
  PROMPT_SIGN_IN: 'Prompt_sign_in',
  ADD_ITEM_ERROR_NO_LIST: 'Add_item_error_no_list',
  ADD_ITEM_ERROR_DUPLICATE: 'Add_item_error_duplicate',
  ADD_ITEM_ERROR_NSLCoreNotLoaded: 'Add_item_error_NSLCoreNotLoaded',
  ADD_ITEM_ERROR_NSLCore: 'Add_item_error_NSLCore',
  ADD_ITEM_ERROR_OTHER: 'Add_item_error_other',
  GET_PACKAGE_VERSION_ERROR: 'Get_package_version_error',
  SAVE_SHOPPING_LIST_STATUS_ERROR: 'Save_shopping_list_status_error',
  /** Also the name of the app event that shows the error page. */
  GLOBAL_EXCEPTION: 'Global_exception',
  GLOBAL_EXCEPTION_FATAL: 'Global_exception.Fatal',
  COMPONENT_EXCEPTION: 'Component_exception',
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
      // Ignore a lost counter: it must not disturb the code that counts.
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
