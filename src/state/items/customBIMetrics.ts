import type { ListSdk } from '~/sdk/facade/listSdk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { Fields } from '~/sdk/model/shapes';
import { failureText } from '~/state/failureText';
import { actorRole } from '~/state/lists/actorRole';
import { EVENT } from '~/state/metrics/events';
import { customerIdSelector } from '~/state/selectors/currentList';
import { activeTabIndexSelector, tabViewStateSelector } from '~/state/selectors/tabs';
import type { IAppState } from '~/state/state';
import { LIST_TAB } from '~/state/tabs';
import { selectedStoreSelector } from '~/stores/state/selectedStore';

/** Where the customer changes an item, and as whom. What goes wrong here never stops the change itself. */
export function getCustomBIMetrics(state: IAppState, listApi: ListSdk, eventType?: string): Fields | undefined {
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
    const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;
    const event = listApi.startSDKMetricEvent(EVENT.RECORD_CUSTOM_BI_METRICS, BOTH_QUARN_OSTREL);
    event.recordFailure(failureText(error) ?? '').catch(() => undefined);
    return undefined;
  }
}

function pageName(state: IAppState): string {
  const tab = tabViewStateSelector(state).tabs[activeTabIndexSelector(state)];
  return tab?.type === LIST_TAB ? LIST_TAB : (tab?.header?.subHeading ?? '');
}
