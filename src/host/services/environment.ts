import type { AppModules } from '~/platform/appModules';
import type { EnvironmentModule } from '~/sdk/model/hostModules';

/** Beta builds of the app use the services' development stage, which the core calls "Alpha". */
const NATIVE_STAGE_BETA = 'Beta';
const NSL_CORE_STAGE_DEVO = 'Alpha';
/** The app returns this version if none was set for the screen's code. */
const NATIVE_SEEDED_BUNDLE_VERSION = '1.0';

export function createEnvironmentService(
  native: AppModules['Environment'],
  appInfo: AppModules['AppInfo'],
): EnvironmentModule {
  return {
    getDeviceModel: () => native.DEVICE_INFO.DEVICE_MODEL,
    getDeviceManufacturer: () => native.DEVICE_INFO.DEVICE_MANUFACTURER,
    isMobileBetaBuild: () => false,
    async getDeploymentStageAsync() {
      const stage = await native.getDeploymentStageAsync();
      return stage === NATIVE_STAGE_BETA ? NSL_CORE_STAGE_DEVO : stage;
    },
    async getPackageVersionAsync() {
      const version = await native.getPackageVersionAsync();
      return version === NATIVE_SEEDED_BUNDLE_VERSION ? appInfo.APP_VERSION : version;
    },
  };
}
