/** Chooses automatically how and where to shop online, based on the customer's location at the marketplace. */
import { recordOutcome } from '~/actions/metrics/recordOutcome';
import { unsetStoreForInStoreView } from '~/actions/stores/chooseStore';
import { changePostalCode } from '~/actions/stores/findStores';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { unsetPostalCode } from '~/sdk/activities/places/storeActions';
import { selectedStoreSelector } from '~/selectors/stores/selectedStore';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { getCLMBrandId, isCLMIngress } from '~/state/shopping/clmStoreConfig';
import {
  buildOnlineShoppingSelectionFor,
  fetchOrbelDataCancel,
  fetchOrbelDataFailure,
  fetchOrbelDataStart,
  fetchOrbelDataSuccess,
  fetchOrbelDestinationCancel,
  fetchOrbelDestinationFailure,
  fetchOrbelDestinationStart,
  fetchOrbelDestinationSuccess,
  type OnlineShoppingSelectionState,
  onlineShoppingSelectionSelector,
  setOnlineShoppingSelection,
  unsetOnlineShoppingSelection,
} from '~/state/shopping/onlineShoppingSelection';
import { DestinationType, findDeliveryAddress, type IOrbelData } from '~/state/shopping/orbelData';
import { isPlaceServed, loggablePlace, placeIdOf } from '~/state/shopping/places';
import { GVM_BRAND_ID } from '~/state/stores/eligibility';
import { savedPostalCodeSelector } from '~/state/stores/store';
import { logStoreSelectorBIMetricsAction } from './logSelection';

type Selection = OnlineShoppingSelectionState;

const toLoggableSelectionData = ({ brandId, role, ...place }: Selection) => ({
  ...loggablePlace(place),
  brandId,
  role,
});

/**
 * Runs when the store selector's link appears above the list, and when the device is back online. Choices that the
 * customer makes in the meantime take precedence: in the selector, or a store selected in any other way.
 */
export const fetchStoreSelectorInitialValue =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { metrics, orbelService }) => {
    const isChoiceUnchanged = dispatch(trackChoice());
    const state = getState();
    const isMember = featureStore().isSolvoUserSelector(state);
    dispatch(fetchOrbelDestinationStart());
    if (!isMember || selectedStoreSelector(state)) {
      // Without the user info, the customer may be a member: keep the location.
      const canKeep = isMember ? isPlaceServed(onlineShoppingSelectionSelector(state)) : !featureStore().userInfo;
      if (!canKeep) dispatch(clearUnavailableLocation());
      dispatch(fetchOrbelDestinationCancel());
      return;
    }
    if (!isCLMIngress(state)) {
      dispatch(fetchOrbelDestinationCancel());
      return dispatch(handleUnScopedIngress(isChoiceUnchanged));
    }

    const destination = await orbelService.getLocationLabel();
    if (!isChoiceUnchanged()) return;
    if (!destination) {
      metrics
        .startLogQuarn(EVENT.ONLINE_SHOPPING_AUTO_INGRESS)
        .recordFailure('StoreSelectionActions#fetchStoreSelectorInitialValue failed');
      dispatch(fetchOrbelDestinationCancel());
      return;
    }
    const selection = onlineShoppingSelectionSelector(getState());
    if (placeIdOf(selection) === destination.value && getCLMBrandId(getState()) === selection.brandId) {
      dispatch(fetchOrbelDestinationSuccess(destination));
      dispatch(recordUnchanged(toLoggableSelectionData(selection)));
    } else {
      dispatch(fetchOrbelDestinationFailure());
      await dispatch(handleOrbelChangeScoped(isChoiceUnchanged));
    }
  };

const recordUnchanged =
  (facts: object): AppThunk =>
  (_, __, { metrics }) =>
    metrics
      .startLogQuarn(EVENT.ONLINE_SHOPPING_LOCATION_UNCHANGED)
      .addRawData({ ...facts })
      .recordEvent();

/** Clears a location where the customer can't shop online. Keeps the brand while a store is selected. */
const clearUnavailableLocation =
  (): AppThunk =>
  (dispatch, getState, { metrics }) => {
    const state = getState();
    if (onlineShoppingSelectionSelector(state).role === 'InStore' && selectedStoreSelector(state)) return;
    dispatch(unsetOnlineShoppingSelection());
    metrics.startLogQuarn(EVENT.ONLINE_SHOPPING_CLEAN_UNSELECTABLE_ADDRESS).recordEvent();
    if (isCLMIngress(state)) dispatch(setOnlineShoppingSelection({ brandId: getCLMBrandId(state) }));
  };

type Check = () => boolean;

/** The returned function says whether the customer has chosen nothing since this call, and no store is selected. */
const trackChoice =
  (): AppThunk<Check> =>
  (_, getState, { storeSelectors }) => {
    const isLastChoice = storeSelectors.app().trackChoice();
    return () => isLastChoice() && !selectedStoreSelector(getState());
  };

/** Uses the customer's location at the marketplace for the local market's brand, if the brand serves it. */
export const handleOrbelChangeScoped =
  (check?: Check): AppThunk<Promise<void>> =>
  async (dispatch, getState, { metrics }) => {
    const isChoiceUnchanged = check ?? dispatch(trackChoice());
    const data = await dispatch(readOrbelData()).catch(() => undefined);
    const event = metrics.startLogQuarn(EVENT.ONLINE_SHOPPING_AUTO_INGRESS);
    if (!isChoiceUnchanged()) return;
    const brandId = getCLMBrandId(getState());
    const { currentAddressId, currentZipCode } = data ?? {};
    if (data && brandId && currentAddressId) {
      const selection = selectionAt(brandId, data);
      dispatch(setOnlineShoppingSelection(selection));
      event.addRawData(selection.role ? toLoggableSelectionData(selection) : { brandId }).recordEvent();
      if (selection.role === 'Delivery')
        dispatch(logStoreSelectorBIMetricsAction(EVENT.ONLINE_SHOPPING_AUTO_INGRESS, selection));
    } else if (brandId && currentZipCode) {
      if (currentZipCode === savedPostalCodeSelector(getState())) {
        dispatch(recordUnchanged(toLoggableSelectionData(onlineShoppingSelectionSelector(getState()))));
        return;
      }
      dispatch(setPostalCodeForOnlineShoppingSelection(currentZipCode, brandId));
      event.addRawData({ brandId }).recordEvent();
    } else event.recordFailure('StoreSelectionActions#handleOrbelChangeScoped failed');
  };

function selectionAt(brandId: string, data: IOrbelData): Selection {
  const { currentAddressId, selectedPickupStore: pickupStore } = data;
  const deliveryAddress = findDeliveryAddress(brandId, currentAddressId, data);
  if (deliveryAddress) return buildOnlineShoppingSelectionFor(brandId, { role: 'Delivery', deliveryAddress });
  const isHere = pickupStore?.id === currentAddressId && pickupStore?.brandId === brandId;
  return buildOnlineShoppingSelectionFor(brandId, isHere ? { role: 'Pickup', pickupStore } : {});
}

/** Like `handleOrbelChangeScoped`, for an app that wasn't opened for a local market. */
export const handleUnScopedIngress =
  (check?: Check): AppThunk<Promise<void>> =>
  async (dispatch, getState, { metrics, orbelService }) => {
    const isChoiceUnchanged = check ?? dispatch(trackChoice());
    const destination = await orbelService.getLocationLabel();
    if (!isChoiceUnchanged()) return;
    const event = metrics.startLogQuarn(EVENT.ONLINE_SHOPPING_AUTO_INGRESS).addRawData({ type: destination?.type });
    if (destination?.type === DestinationType.POSTAL_CODE) {
      if (destination.value === savedPostalCodeSelector(getState())) {
        dispatch(recordUnchanged({ type: destination.type }));
        return;
      }
      dispatch(setPostalCodeForOnlineShoppingSelection(destination.value));
    } else if (destination?.type === DestinationType.ADDRESS_ID) {
      if (!isPlaceServed(onlineShoppingSelectionSelector(getState()))) dispatch(clearUnavailableLocation());
      if (destination.value === placeIdOf(onlineShoppingSelectionSelector(getState()))) {
        dispatch(recordUnchanged({ type: destination.type }));
        return;
      }
      dispatch(unsetOnlineShoppingSelection());
      dispatch(unsetPostalCode());
    } else {
      event.recordFailure('StoreSelectionActions#handleUnScopedIngress failed');
      return;
    }
    event.recordEvent();
    await dispatch(fetchOrbelData(isChoiceUnchanged));
  };

/** Derives the selection from the customer's location at the marketplace. */
export const fetchOrbelData =
  (check?: Check): AppThunk<Promise<void>> =>
  async (dispatch, getState, { metrics }) => {
    const isChoiceUnchanged = check ?? dispatch(trackChoice());
    const event = metrics.startLogQuarn(EVENT.ONLINE_SHOPPING_AUTO_INGRESS);
    dispatch(fetchOrbelDataStart());
    try {
      const data = await dispatch(readOrbelData());
      if (!isChoiceUnchanged()) {
        dispatch(fetchOrbelDataCancel());
        return;
      }
      const selection = buildOnlineShoppingSelectionFromOrbelData(onlineShoppingSelectionSelector(getState()), data);
      dispatch(fetchOrbelDataSuccess(data, selection));
      event.addRawData(toLoggableSelectionData(selection)).recordSuccess();
      dispatch(logStoreSelectorBIMetricsAction(EVENT.ONLINE_SHOPPING_AUTO_INGRESS, selection));
    } catch (error) {
      event.recordFailure(getFailureMessage(error) ?? '');
      // `fetchOrbelDataFailure` would clear what the customer has chosen in the meantime.
      dispatch(isChoiceUnchanged() ? fetchOrbelDataFailure() : fetchOrbelDataCancel());
    }
  };

/** Refreshes the brands first: the address service needs a request for each of them. */
const readOrbelData =
  (): AppThunk<Promise<IOrbelData>> =>
  async (_, __, { metrics, listApi, orbelService }) => {
    const event = metrics.startLogQuarn('Fetch_shopping_metadata');
    const mapMessage = (message: string) => `Get shopping metadata failed! Due to: ${message}`;
    // Continue with the cached brands.
    await recordOutcome(event, () => listApi.getShoppingMetadata(), { mapMessage }).catch(() => undefined);
    return orbelService.getOrbelData();
  };

export function buildOnlineShoppingSelectionFromOrbelData(
  { brandId = GVM_BRAND_ID }: Selection,
  data: IOrbelData,
): Selection {
  const { selectedPickupStore: pickupStore, selectedDeliveryAddress } = data;
  if (pickupStore) return { brandId: pickupStore.brandId, role: 'Pickup', pickupStore };
  const deliveryAddress = findDeliveryAddress(brandId, selectedDeliveryAddress?.id, data);
  return deliveryAddress ? { brandId, role: 'Delivery', deliveryAddress } : {};
}

/** Searches for stores near the postal code, for the customer to choose one. */
export const setPostalCodeForOnlineShoppingSelection =
  (postalCode: string, brandId: string = GVM_BRAND_ID, role: Selection['role'] = 'Pickup'): AppThunk =>
  (dispatch) => {
    dispatch(unsetStoreForInStoreView());
    dispatch(setOnlineShoppingSelection({ brandId, role, pickupStore: undefined, deliveryAddress: undefined }));
    dispatch(changePostalCode(postalCode, true)).catch(() => undefined);
  };

/** Clears all choices. If the app was opened for a local market, its brand stays selected. */
export const resetStoreSelector =
  (): AppThunk =>
  (dispatch, getState, { storeSelectors }) => {
    storeSelectors.app().send({ type: 'clearedElsewhere' });
    dispatch(unsetPostalCode());
    dispatch(unsetStoreForInStoreView());
    dispatch(unsetOnlineShoppingSelection());
    if (isCLMIngress(getState())) dispatch(setOnlineShoppingSelection({ brandId: getCLMBrandId(getState()) }));
  };
