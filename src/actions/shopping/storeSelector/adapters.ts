/** Connects the two kinds of store selector to their actions: one for the whole app, one for each shopping tab. */

import {
  commitStoreForInStoreView,
  postStoreSelectionForInStore,
  tryStoreForInStoreView,
  unsetStoreForInStoreView,
} from '~/actions/stores/chooseStore';
import { changePostalCode, fetchStoresList } from '~/actions/stores/findStores';
import type { StoreScope } from '~/actions/stores/storeScope';
import { appScope, tabScope } from '~/actions/stores/storeScope';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { setPostalCode, unsetPostalCode } from '~/sdk/activities/places/storeActions';
import type { SdkTools } from '~/sdk/config/tools';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { IStore } from '~/sdk/model/stores';
import { customerIdSelector } from '~/selectors/currentList';
import { appStoreSelectorContext, createTabStoreSelectorContext } from '~/selectors/shopping/storeSelectorContext';
import { appStoreSelectorOptions, tabStoreSelectorOptions } from '~/selectors/shopping/storeSelectorOptions';
import { selectAddress } from '~/state/shopping/clmStoreConfig';
import { buildOnlineShoppingSelectionFor, setOnlineShoppingSelection } from '~/state/shopping/onlineShoppingSelection';
import type { IOrbelData } from '~/state/shopping/orbelData';
import { tabBrandSelector } from '~/state/shopping/shoppingTabs';
import { initialInStoreState, setInstoreLastKnownOrbelId, setStoreSelection } from '~/state/shopping/storeSelections';
import type { Attempt, AttemptResult, Choice } from '~/state/shopping/storeSelector/selector';
import { resetStoreSelector } from '../onlineSelection';
import { type AnalyticsContext, attemptPlace, attemptPostalCode, recordChoice, recordPoorConnection } from './attempts';
import type { SelectorAdapter } from './storeSelector';

/** What differs between the two kinds, apart from what `StoreScope` contains. */
type AdapterConfig = Pick<SelectorAdapter, 'context' | 'options' | 'read'> & {
  readonly stores: StoreScope;
  select(choice: Choice, places: IOrbelData | undefined): AppThunk;
  reset(): AppThunk;
  getAnalyticsContext: AppThunk<AnalyticsContext>;
};

const POOR_CONNECTION = 'Online_shopping_store_selector_failure';

const createAdapter = ({ stores, select, reset, getAnalyticsContext, ...rest }: AdapterConfig): SelectorAdapter => ({
  ...rest,
  attempt: (attempt) => runAttempt(attempt, stores),
  handlers: {
    select: ({ choice }, places) => select(choice, places),
    saveStore: ({ choice }) => saveStore(choice.InStore, stores),
    unsetStore: () => unsetStoreForInStoreView(stores),
    unsetPostalCode: () => (dispatch) => void dispatch(stores.toScopedAction(unsetPostalCode())),
    setPostalCode:
      ({ postalCode }) =>
      (dispatch) =>
        void dispatch(stores.toScopedAction(setPostalCode(postalCode))),
    changePostalCode: ({ postalCode }) => fireAndForget(changePostalCode(postalCode, true, stores)),
    searchStores: ({ getSubscribedStores }) => fireAndForget(fetchStoresList(getSubscribedStores, stores)),
    reset,
    record:
      ({ event, choice }) =>
      (dispatch, getState) =>
        dispatch(
          event === POOR_CONNECTION
            ? recordPoorConnection(stores.choice(getState())?.fetchStoresError)
            : recordChoice(event, choice, dispatch(getAnalyticsContext)),
        ),
  },
});

const fireAndForget =
  (action: AppThunk<Promise<unknown>>): AppThunk =>
  (dispatch) =>
    void dispatch(action).catch(() => undefined);

function runAttempt({ choice, postalCode }: Attempt, stores: StoreScope): AppThunk<Promise<AttemptResult>> {
  if (postalCode !== undefined) return attemptPostalCode(postalCode);
  const { InStore } = choice;
  if (!InStore) return attemptPlace(choice);
  return async (dispatch) =>
    (await dispatch(tryStoreForInStoreView(InStore, 'Manual', stores))) ? 'rejected' : 'accepted';
}

const saveStore =
  (store: IStore | undefined, stores: StoreScope): AppThunk =>
  (dispatch) => {
    if (!store) return;
    dispatch(commitStoreForInStoreView(store, 'Manual', stores));
    dispatch(postStoreSelectionForInStore(stores));
  };

export const appAdapter: SelectorAdapter = createAdapter({
  context: appStoreSelectorContext,
  options: appStoreSelectorOptions,
  stores: appScope,
  read:
    () =>
    async (_, __, { listApi, orbelService, kova }) => {
      await refreshBrands(listApi, kova);
      return orbelService.getOrbelData();
    },
  select:
    ({ brandId = '', role, InStore, Delivery: deliveryAddress, Pickup: pickupStore }, places) =>
    (dispatch) => {
      const orbelData = places && {
        ...places,
        ...(deliveryAddress && { selectedDeliveryAddress: deliveryAddress }),
        ...(pickupStore && { selectedPickupStore: pickupStore }),
      };
      const isOnline = deliveryAddress ?? pickupStore;
      const selection = buildOnlineShoppingSelectionFor(brandId, { role, deliveryAddress, pickupStore });
      dispatch(setOnlineShoppingSelection({ ...selection, ...(isOnline && { orbelData }) }));
      const addressId = (InStore ?? isOnline)?.id;
      if (addressId !== undefined) dispatch(selectAddress({ addressId }));
    },
  reset: resetStoreSelector,
  getAnalyticsContext: (_, getState, { modules }) => ({
    isTokenNeeded: featureStore().isCsrfProtectionEnabledSelector(getState()),
    customerId: customerIdSelector(getState()),
    marketPlaceId: modules.getLocalizationModuleService().currentMarketplaceId,
  }),
});

/** Offers nothing until the tab's brand is in the state. */
export const createTabAdapter = (brandId: string): SelectorAdapter => {
  const stores = tabScope(brandId);
  const adapter = createAdapter({
    context: createTabStoreSelectorContext(brandId),
    options: () => tabStoreSelectorOptions(brandId),
    stores,
    read:
      () =>
      async (dispatch, getState, { listApi, orbelService, kova }) => {
        await refreshBrands(listApi, kova);
        if (!stores.choice(getState())?.storeList) dispatch(fireAndForget(fetchStoresList(false, stores)));
        const brand = tabBrandSelector(getState(), brandId);
        const { deliveryAddresses = [], pickupStores = [] } =
          (brand && (await orbelService.getBrandOrbelData(brand))) ?? {};
        return { deliveryAddresses: { [brandId]: deliveryAddresses }, pickupStores: { [brandId]: pickupStores } };
      },
    select:
      ({ role = 'InStore', InStore, Delivery: deliveryAddress, Pickup: pickupStore }) =>
      (dispatch, getState) => {
        const place = { shoppingMode: role, deliveryAddress, pickupStore, zipCode: undefined };
        const brandMetadata = tabBrandSelector(getState(), brandId);
        // Only the two main brands have an `inStoreState` before their first choice.
        const inStoreState = stores.choice(getState()) ?? initialInStoreState;
        dispatch(setStoreSelection({ brandId, brandMetadata, ...place, inStoreState }));
        // A store keeps the customer's location. A postal code has no id: clear the old one, or reopening the tab would
        // move the customer back there.
        if (!InStore) dispatch(setInstoreLastKnownOrbelId(brandId, (deliveryAddress ?? pickupStore)?.id));
      },
    // A tab's sheet has no "Clear all".
    reset: () => () => undefined,
    // The analytics expect these fixed ids from tabs.
    getAnalyticsContext: () => ({ isTokenNeeded: true, customerId: 'CUSTOMERID', marketPlaceId: 'MARKETPLACEID' }),
  });
  return {
    ...adapter,
    attempt: (attempt) =>
      attempt.choice.InStore ? withLoadingCounter(adapter.attempt(attempt)) : adapter.attempt(attempt),
  };
};

const withLoadingCounter =
  (attempt: AppThunk<Promise<AttemptResult>>): AppThunk<Promise<AttemptResult>> =>
  async (dispatch, _, { kova }) => {
    const counter = kova.start('TabCx.ShoppingTab.loadInStoreView');
    const result = await dispatch(attempt);
    counter.recordStatus(result === 'accepted');
    return result;
  };

/** Never rejects: if the request fails, the cached brands are used. */
async function refreshBrands(listApi: ListSdk, kova: SdkTools['kova']): Promise<void> {
  const counter = kova.start('ConfigurationService_getShoppingMetadata');
  const isRead = await listApi.getShoppingMetadata().then(
    () => true,
    () => false,
  );
  counter.recordStatus(isRead);
}
