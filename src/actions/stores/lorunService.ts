import type { LorunService } from '~/actions/thunk';
import type { AppModules } from '~/platform/appModules';

const NORRA_SHOPPING_LIST = 'norra_shopping_list';

type Dependencies = {
  readonly os: string;
  /** The app's own watch over regions; few apps have one. */
  getLorun(): AppModules['LorunRegionMonitoring'];
};

export function createLorunService({ os, getLorun }: Dependencies): LorunService {
  let applicationId = '';
  return {
    async getLORUNApplicationId() {
      try {
        // Android's half takes a record, the other nothing.
        applicationId ||= (await getLorun()?.getLORUNApplicationId(...(os === 'android' ? [{}] : []))) ?? '';
      } catch {
        // Asked again next time.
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
