import type { LorunService } from '~/actions/thunk';
import type { AppModules } from '~/platform/appModules';
import type { Timers } from '~/platform/interfaces';
import { waitForHostDetails } from '~/sdk/services/waitForHost';

const NORRA_SHOPPING_LIST = 'norra_shopping_list';

type Dependencies = {
  readonly os: string;
  readonly timers: Timers;
  /** The host's region monitoring, which few hosts have. */
  getLorun(): AppModules['LorunRegionMonitoring'];
};

export function createLorunService({ os, timers, getLorun }: Dependencies): LorunService {
  let applicationId = '';
  // The Android module expects an object, the iOS module no argument.
  const request = async () => getLorun()?.getLORUNApplicationId(...(os === 'android' ? [{}] : []));
  return {
    async getLORUNApplicationId() {
      // After a failure, the next call tries again.
      applicationId ||= (await waitForHostDetails(timers, request())) ?? '';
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
