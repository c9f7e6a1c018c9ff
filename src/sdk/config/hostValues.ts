import type { SDKModuleInjectionManager } from './moduleInjection';

/** Reads details of the host app and the device. Don't cache them: a host may learn its install id late. */
export async function readHostValues(modules: SDKModuleInjectionManager) {
  const app = modules.getAppInfoService();
  const environment = modules.getEnvironmentService();
  const frameworkVersion = await app.getFrameworkVersionAsync();
  const appId = await app.getApplicationInstallIdAsync();
  const bundleVersion = await environment.getPackageVersionAsync();
  return {
    appName: app.APP_NAME,
    appVersion: app.APP_VERSION,
    runtimeVersion: app.RUNTIME_VERSION,
    deviceOS: app.OS,
    osVersion: app.OS_VERSION,
    appId,
    frameworkVersion,
    bundleVersion,
    isBeta: environment.isMobileBetaBuild(),
    deviceModel: environment.getDeviceModel(),
    deviceManufacturer: environment.getDeviceManufacturer(),
  };
}
