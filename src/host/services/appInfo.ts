import type { AppModules } from '~/platform/appModules';
import { runtimeVersion } from '~/platform/runtimeVersion';
import type { AppInfoModule } from '~/sdk/model/hostModules';

const APP_NAME = 'Gvm';
/** Used for apps that provide no installation id. */
const UNKNOWN_INSTALL_ID = 'GvmMobile';

export function createAppInfoService(native: AppModules['AppInfo']): AppInfoModule {
  return {
    APP_NAME,
    APP_VERSION: native.APP_VERSION,
    OS: native.OS,
    OS_VERSION: native.OS_VERSION,
    RUNTIME_VERSION: runtimeVersion,
    getApplicationInstallIdAsync: async () => native.getApplicationInstallIdAsync?.() ?? UNKNOWN_INSTALL_ID,
    getFrameworkVersionAsync: () => native.getFrameworkVersion(),
  };
}
