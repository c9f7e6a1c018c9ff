/** Decides which of the host's bars shows above the page's header. */
import { featureStore } from '~/core/features/current';
import { clmStoreConfigSelector, getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';

export const isInJ4Store = (state: IAppState): boolean =>
  getIsJ4InstoreModeEnabled(state) && featureStore().isJ4InstoreModeLaunched(state);

/** Whether the bar has the navigation of a local market. */
export const hasClmSubnav = (state: IAppState): boolean =>
  !isInJ4Store(state) &&
  featureStore().isIntegratedListEnabledSelector(state) &&
  Boolean(clmStoreConfigSelector(state).clmBrandId);

const CLM_SUBNAV_HEIGHT = 55;
export const clmSubnavHeight = (state: IAppState): number => (hasClmSubnav(state) ? CLM_SUBNAV_HEIGHT : 0);
