import type { AppModules } from '~/platform/appModules';
import { Pages } from '~/resources/pages';
import type { AppNavModule } from '~/sdk/model/hostModules';
import { type CounterLogger, EVENT } from './counters';

/** The only page that this app can open is its own store selector. */
export const createAppNavService = (storeInfo: AppModules['StoreInfo'], counters: CounterLogger): AppNavModule => ({
  navigateToUrl: () => counters.logCounterToKOVA(EVENT.NAVIGATE_TO_URL, 1),
  forward(page) {
    if (page === Pages.Store_Selection_Page) storeInfo.launchStoreSelector();
  },
  back() {},
});
