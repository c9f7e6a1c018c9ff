import { recordSdkFailure } from '~/actions/metrics/sdkEvents';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { EventMetrics } from '~/sdk/model/callerContext';
import { actorRole } from '~/selectors/actorRole';
import { customerIdSelector } from '~/selectors/currentList';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { activeTabIndexSelector, tabViewStateSelector } from '~/selectors/tabs';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { LIST_TAB } from '~/state/tabs';

/** Event properties for store, page and customer's role. `undefined` after an error: it must not stop the change. */
export function getCustomBIMetrics(state: IAppState, listApi: ListSdk, eventType?: string): EventMetrics | undefined {
  try {
    const store = selectedStoreSelector(state);
    return {
      ...(store && {
        placeId: store.id,
        providerPlaceId: store.sourceData.id,
        providerPlaceType: store.sourceData.idType,
      }),
      actorRole: actorRole(state),
      ownerCustomerId: customerIdSelector(state),
      pageName: pageName(state),
      ...(eventType !== undefined && { eventType }),
    };
  } catch (error) {
    recordSdkFailure(listApi, EVENT.RECORD_CUSTOM_BI_METRICS, error);
    return undefined;
  }
}

function pageName(state: IAppState): string {
  const tab = tabViewStateSelector(state).tabs[activeTabIndexSelector(state)];
  return tab?.type === LIST_TAB ? LIST_TAB : (tab?.header?.subHeading ?? '');
}
