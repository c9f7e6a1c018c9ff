import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { BRIZO_BRAND_ID, GVM_BRAND_ID } from '~/state/stores/eligibility';
import type { Tab } from '~/state/tabs';

export const TabEvent = {
  TAB_IMPRESSION: 'tab_impression',
  CLICK_TAB: 'click_tab',
  LOAD_INSTORE_VIEW: 'load_instore_view',
} as const;

/** Only the two main brands have a page name. */
const pageNames: Readonly<Record<string, string | undefined>> = { [GVM_BRAND_ID]: 'GVM', [BRIZO_BRAND_ID]: 'Brizo' };

export const recordTabEvent = (eventName: string, brandId: string): AppThunk =>
  recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) =>
    event.populateCustomBIParams({ pageName: pageNames[brandId] }),
  );

/** Records nothing for brands without a page name. */
export const logEventWithPageName =
  (eventName: string, brandId: string | undefined): AppThunk =>
  (dispatch) => {
    if (brandId && pageNames[brandId]) dispatch(recordTabEvent(eventName, brandId));
  };

export const handleShoppingTabSelected = ({ initialProps }: Tab): AppThunk =>
  logEventWithPageName(TabEvent.CLICK_TAB, initialProps?.tabId);
