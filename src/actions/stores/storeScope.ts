/**
 * The store selection that an action is about: the app's, or that of one brand's tab. Contains all differences between
 * the two.
 */
import type { UnknownAction } from 'redux';
import type { OutcomeEvent } from '~/actions/metrics/recordOutcome';
import { recordSdkSuccess } from '~/actions/metrics/sdkEvents';
import { onToggleCategoryView } from '~/actions/organize/categoryView';
import type { AppServices, AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import type { MergeOptions } from '~/sdk/activities/items/reads/getListItems';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { Recorder } from '~/sdk/metrics/recorder';
import type { IStore, StoreIngress } from '~/sdk/model/stores';
import {
  ingressesSelector,
  selectedStoreSelector,
  tabSelectedStoreSelector,
  tabStoreChoiceSelector,
} from '~/selectors/stores/selectedStore';
import { EVENT, type EventName } from '~/state/metrics/events';
import { toTabAction } from '~/state/shopping/storeSelections';
import type { IAppState } from '~/state/state';
import { storesOfIngresses } from '~/state/stores/ingresses';
import { getStoresFromIngresses } from '~/state/stores/store';
import type { StoreChoice, StoreChoiceAction } from '~/state/stores/storeChoice';

type StoreEvent = Recorder & OutcomeEvent;

export type StoreScope = {
  /** Identifies the scope's searches. */
  readonly name: string;
  choice(state: IAppState): StoreChoice | undefined;
  ingresses(state: IAppState): readonly StoreIngress[] | undefined;
  selectedStore(state: IAppState): IStore | undefined;
  visitedStores(state: IAppState): readonly IStore[];
  /** Returns the action, changed so that it affects only this scope's selection. */
  toScopedAction(action: StoreChoiceAction): UnknownAction;
  shows(store: IStore): boolean;
  /** Whether a search fails if the location permission can't be checked. Otherwise, it goes on without the position. */
  readonly mustKnowPermission: boolean;
  /** Options for reading the list for this scope's store. */
  readOptions(state: IAppState): MergeOptions | undefined;
  /** `place`: the store to which the event refers. */
  startEvent(services: AppServices, name: EventName, place?: IStore): StoreEvent;
  toggleCategoryView(): AppThunk;
};

export const appScope: StoreScope = {
  name: 'app',
  choice: (state) => state.store,
  ingresses: ingressesSelector,
  selectedStore: selectedStoreSelector,
  visitedStores: getStoresFromIngresses,
  toScopedAction: (action) => action,
  shows: () => true,
  mustKnowPermission: false,
  readOptions: () => undefined,
  startEvent({ metrics }, name, place) {
    const event = metrics.startLogQuarn(name);
    return place ? event.addPlace(place) : event;
  },
  toggleCategoryView: onToggleCategoryView,
};

export const tabScope = (brandId: string): StoreScope => ({
  name: brandId,
  choice: (state) => tabStoreChoiceSelector(state, brandId),
  ingresses: (state) => tabStoreChoiceSelector(state, brandId)?.ingresses,
  selectedStore: (state) => tabSelectedStoreSelector(state, brandId),
  visitedStores: (state) => storesOfIngresses(tabStoreChoiceSelector(state, brandId)?.ingresses),
  toScopedAction: (action) => toTabAction(brandId, action),
  shows: (store) => store.brandId === brandId,
  mustKnowPermission: true,
  readOptions: (state) => ({
    brandId,
    shouldCopyAllBrands: featureStore().isTabFrameworkWithShoppingTabEnabledSelector(state),
  }),
  startEvent: ({ listApi }, name) => listApi.startSDKMetricEvent(name, PUBLISH_SINK_CONFIG.QUARN_ONLY),
  toggleCategoryView: () => (dispatch) => {
    dispatch(recordSdkSuccess(EVENT.TOGGLE_LIST_VIEW, PUBLISH_SINK_CONFIG.QUARN_ONLY));
    // No reducer handles this: a tab's list has no categories while it follows the aisles.
    dispatch({ type: 'TAB_TOGGLE_CATEGORY_VIEW' });
  },
});
