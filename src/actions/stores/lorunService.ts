import type { LorunService } from '~/actions/thunk';
import type { AppModules } from '~/platform/appModules';

const NORRA_SHOPPING_LIST = 'norra_shopping_list';

type Dependencies = {
  readonly os: string;
  /** The host's region monitoring, which few hosts have. */
  getLorun(): AppModules['LorunRegionMonitoring'];
};

export function createLorunService({ os, getLorun }: Dependencies): LorunService {
  let applicationId = '';
  return {
    async getLORUNApplicationId() {
      try {
        // The Android module expects an object, the iOS module no argument.
        applicationId ||= (await getLorun()?.getLORUNApplicationId(...(os === 'android' ? [{}] : []))) ?? '';
      } catch {
        // The next call tries again.
      }
      return applicationId;
    },
    async refreshRegionMonitors() {
      const refresh = async () =>
        getLorun()?.refreshRegionMonitors({ teamId: NORRA_SHOPPING_LIST, clientId: NORRA_SHOPPING_LIST });
      refresh().catch(() => undefined);
      return true;
    },
  };
}
