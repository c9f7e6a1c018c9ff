/** The two kinds of store selector: one for the whole app, one for each shopping tab. */

import type { ChoiceSide } from '~/actions/stores/choiceSide';
import { appChoice, tabChoice } from '~/actions/stores/choiceSide';
import {
  keepStoreForInStoreView,
  postStoreSelectionForInStore,
  tryStoreForInStoreView,
  unsetStoreForInStoreView,
} from '~/actions/stores/chooseStore';
import { changePostalCode, fetchStoresList } from '~/actions/stores/findStores';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { setPostalCode, unsetPostalCode } from '~/sdk/activities/places/storeActions';
import type { SdkTools } from '~/sdk/config/tools';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { IStore } from '~/sdk/model/stores';
import { customerIdSelector } from '~/selectors/currentList';
import { appSelectorOptions, tabSelectorOptions } from '~/selectors/shopping/selectorOptions';
import { appSurroundings, createTabSurroundings } from '~/selectors/shopping/surroundings';
import { selectAddress } from '~/state/shopping/clmStoreConfig';
import { buildOnlineShoppingSelectionFor, setOnlineShoppingSelection } from '~/state/shopping/onlineShoppingSelection';
import type { IOrbelData } from '~/state/shopping/orbelData';
import type { Answer, Attempt, Choice } from '~/state/shopping/selector/selector';
import { tabBrandSelector } from '~/state/shopping/shoppingTabs';
import { initialInStoreState, setInstoreLastKnownOrbelId, setStoreSelection } from '~/state/shopping/storeSelections';
import { resetStoreSelector } from '../onlineSelection';
import { attemptPlace, attemptPostalCode, type Reporter, recordChoice, recordPoorConnection } from './attempts';
import type { SelectorSide } from './storeSelector';

/** What differs beside the choice of a store. */
type Differences = Pick<SelectorSide, 'surroundings' | 'options' | 'read'> & {
  readonly stores: ChoiceSide;
  select(choice: Choice, places: IOrbelData | undefined): AppThunk;
  reset(): AppThunk;
  reporter: AppThunk<Reporter>;
};

const POOR_CONNECTION = 'Online_shopping_store_selector_failure';

const createSide = ({ stores, select, reset, reporter, ...others }: Differences): SelectorSide => ({
  ...others,
  attempt: (attempt) => attemptOf(attempt, stores),
  deeds: {
    select: ({ choice }, places) => select(choice, places),
    keepStore: ({ choice }) => keepStore(choice.InStore, stores),
    unsetStore: () => unsetStoreForInStoreView(stores),
    unsetPostalCode: () => (dispatch) => void dispatch(stores.address(unsetPostalCode())),
    setPostalCode:
      ({ postalCode }) =>
      (dispatch) =>
        void dispatch(stores.address(setPostalCode(postalCode))),
    changePostalCode: ({ postalCode }) => unawaited(changePostalCode(postalCode, true, stores)),
    searchStores: ({ getSubscribedStores }) => unawaited(fetchStoresList(getSubscribedStores, stores)),
    reset,
    record:
      ({ event, choice }) =>
      (dispatch, getState) =>
        dispatch(
          event === POOR_CONNECTION
            ? recordPoorConnection(stores.choice(getState())?.fetchStoresError)
            : recordChoice(event, choice, dispatch(reporter)),
        ),
  },
});

const unawaited =
  (action: AppThunk<Promise<unknown>>): AppThunk =>
  (dispatch) =>
    void dispatch(action).catch(() => undefined);

function attemptOf({ choice, postalCode }: Attempt, stores: ChoiceSide): AppThunk<Promise<Answer>> {
  if (postalCode !== undefined) return attemptPostalCode(postalCode);
  const { InStore } = choice;
  if (!InStore) return attemptPlace(choice);
  return async (dispatch) =>
    (await dispatch(tryStoreForInStoreView(InStore, 'Manual', stores))) ? 'refused' : 'accepted';
}

const keepStore =
  (store: IStore | undefined, stores: ChoiceSide): AppThunk =>
  (dispatch) => {
    if (!store) return;
    dispatch(keepStoreForInStoreView(store, 'Manual', stores));
    dispatch(postStoreSelectionForInStore(stores));
  };

export const appSide: SelectorSide = createSide({
  surroundings: appSurroundings,
  options: appSelectorOptions,
  stores: appChoice,
  read:
    () =>
    async (_, __, { listApi, orbelService, kova }) => {
      await readBrands(listApi, kova);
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
  reporter: (_, getState, { modules }) => ({
    isTokenNeeded: featureStore().isCsrfProtectionEnabledSelector(getState()),
    customerId: customerIdSelector(getState()),
    marketPlaceId: modules.getLocalizationModuleService().currentMarketplaceId,
  }),
});

/** Without a brand in the state there is nothing to choose. */
export const createTabSide = (brandId: string): SelectorSide => {
  const stores = tabChoice(brandId);
  const side = createSide({
    surroundings: createTabSurroundings(brandId),
    options: () => tabSelectorOptions(brandId),
    stores,
    read:
      () =>
      async (dispatch, getState, { listApi, orbelService, kova }) => {
        await readBrands(listApi, kova);
        if (!stores.choice(getState())?.storeList) dispatch(unawaited(fetchStoresList(false, stores)));
        const brand = tabBrandSelector(getState(), brandId);
        const { deliveryAddresses = [], pickupStores = [] } =
          (brand && (await orbelService.getBrandOrbelData(brand))) ?? {};
        return { deliveryAddresses: { [brandId]: deliveryAddresses }, pickupStores: { [brandId]: pickupStores } };
      },
    select:
      ({ role = 'InStore', Delivery: deliveryAddress, Pickup: pickupStore }) =>
      (dispatch, getState) => {
        const place = { shoppingMode: role, deliveryAddress, pickupStore, zipCode: undefined };
        const brandMetadata = tabBrandSelector(getState(), brandId);
        // A brand beyond the first two has no memory of its own before its first choice.
        const inStoreState = stores.choice(getState()) ?? initialInStoreState;
        dispatch(setStoreSelection({ brandId, brandMetadata, ...place, inStoreState }));
        const locationId = (deliveryAddress ?? pickupStore)?.id;
        if (locationId !== undefined) dispatch(setInstoreLastKnownOrbelId(brandId, locationId));
      },
    // The sheet of a tab does not offer it.
    reset: () => () => undefined,
    reporter: () => ({ isTokenNeeded: true, customerId: 'CUSTOMERID', marketPlaceId: 'MARKETPLACEID' }),
  });
  return {
    ...side,
    attempt: (attempt) => (attempt.choice.InStore ? countLoading(side.attempt(attempt)) : side.attempt(attempt)),
  };
};

const countLoading =
  (attempt: AppThunk<Promise<Answer>>): AppThunk<Promise<Answer>> =>
  async (dispatch, _, { kova }) => {
    const counter = kova.start('TabCx.ShoppingTab.loadInStoreView');
    const answer = await dispatch(attempt);
    counter.recordStatus(answer === 'accepted');
    return answer;
  };

/** Those held from before may do. */
async function readBrands(listApi: ListSdk, kova: SdkTools['kova']): Promise<void> {
  const counter = kova.start('ConfigurationService_getShoppingMetadata');
  const isRead = await listApi.getShoppingMetadata().then(
    () => true,
    () => false,
  );
  counter.recordStatus(isRead);
}
