/** Builds the shopping tabs: one for each grocery brand where the customer can shop. */
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { shoppingTexts } from '~/resources/shopping/shoppingTexts';
import { STATUS } from '~/sdk/http/status';
import type { ShoppingBrand } from '~/sdk/model/shopping';
import {
  type AppChoice,
  eligibleBrands,
  getInitialSelection,
  isSelectionValid,
  type ShoppingOptions,
} from '~/selectors/shopping/tabEligibility';
import { ingressInfoSelector } from '~/state/appState';
import { createSameCustomerCheck } from '~/state/auth';
import { getFailureMessage } from '~/state/getFailureMessage';
import { BrandDisplayName, brandsSelector } from '~/state/shopping/brands';
import { setCachedOrbelLocationId, storeShoppingPreferenceSelector } from '~/state/shopping/onlineShoppingRoot';
import { onlineShoppingSelectionSelector } from '~/state/shopping/onlineShoppingSelection';
import { DestinationType, type IOrbelData } from '~/state/shopping/orbelData';
import { RoleIds } from '~/state/shopping/places';
import {
  addShoppingTab,
  eligibilityCompleted,
  eligibilityStarted,
  fetchIngressOrbelCompleted,
  fetchIngressOrbelStarted,
  type ShoppingTabProps,
} from '~/state/shopping/shoppingTabs';
import { setInstoreLastKnownOrbelId, setStoreForInStore, setStoreSelection } from '~/state/shopping/storeSelections';
import type { IAppState } from '~/state/state';
import { BRIZO_BRAND_ID, GVM_BRAND_ID, isStoreSelectionCarouselEligible } from '~/state/stores/eligibility';
import { addTab, SHOPPING_TAB } from '~/state/tabs';
import { recordTabEvent, TabEvent } from './tabEvents';

/** Rejects if the tabs can't be built. Existing tabs then stay. */
export const getShoppingTab =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { kova }) => {
    const counter = kova.start('TabCx.ShoppingTab.getShoppingTab');
    const isSameCustomer = createSameCustomerCheck(getState);
    dispatch(eligibilityStarted());
    dispatch(fetchIngressOrbelStarted());
    try {
      await dispatch(buildTabs(isSameCustomer));
      counter.recordStatus(true);
    } catch (error) {
      counter.recordStatus(false);
      throw new Error(`Unable to get shopping tabs: ${getFailureMessage(error)}`);
    } finally {
      // End the loading state after a failure, too. After a change of customer, it belongs to the next one's tabs.
      if (isSameCustomer()) {
        dispatch(fetchIngressOrbelCompleted());
        dispatch(eligibilityCompleted());
      }
    }
  };

const buildTabs =
  (isSameCustomer: () => boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState, { modules }) => {
    const isChoiceUnchanged = dispatch(trackChoices());
    const getLocation = () => getState().onlineShoppingRoot.cachedOrbel;
    const previousLocation = getLocation();
    const shoppingOptions = await withErrorPrefix(
      'Unable to get eligible shopping brands ',
      dispatch(findShoppingOptions(isSameCustomer)),
    );
    if (!isSameCustomer()) return;
    // Keep the location of a tab that was opened in the meantime: opening it has moved the customer. Compare the
    // objects, not the ids: the customer may have moved away and back.
    if (getLocation() === previousLocation)
      dispatch(setCachedOrbelLocationId(shoppingOptions.orbelData.currentAddressId));
    dispatch(fetchIngressOrbelCompleted());

    const siteUrl = modules.getSDKConfig().getCorvaneBaseUrl();
    const corvaneBaseUrl = await withErrorPrefix('Unable to get corvane base URL ', siteUrl);
    if (!isSameCustomer()) return;
    const { currentLocale } = modules.getLocalizationModuleService();
    const heading = shoppingTexts(currentLocale).shop;
    for (const brand of eligibleBrands(brandsSelector(getState()) ?? [], shoppingOptions).filter(
      matchesLaunchBrand(getState()),
    )) {
      if (isChoiceUnchanged(brand.id)) dispatch(setDefaultStoreSelectionForShoppingTab(brand, shoppingOptions));
      dispatch(recordTabEvent(TabEvent.TAB_IMPRESSION, brand.id));
      const tab = buildShoppingTab(brand, { isMember: shoppingOptions.isMember, heading, corvaneBaseUrl });
      dispatch(addShoppingTab(tab));
      dispatch(addTab({ type: SHOPPING_TAB, header: tab.headerSection, initialProps: { tabId: tab.tabId } }));
    }
  };

async function withErrorPrefix<Result>(step: string, work: Promise<Result>): Promise<Result> {
  try {
    return await work;
  } catch (error) {
    throw new Error(step + getFailureMessage(error));
  }
}

/**
 * Existing tabs stay usable while they are rebuilt, and a choice made there takes precedence. The returned function
 * says whether a brand's choice is unchanged since this call.
 */
const trackChoices =
  (): AppThunk<(brandId: string) => boolean> =>
  (_, getState, { storeSelectors }) => {
    const { tabs } = getState().uiState.tabViewState;
    const checks = new Map(
      tabs.flatMap(({ initialProps }) => {
        const brandId = initialProps?.tabId;
        return brandId ? [[brandId, storeSelectors.tab(brandId).trackChoice()] as const] : [];
      }),
    );
    return (brandId) => checks.get(brandId)?.() ?? true;
  };

const findShoppingOptions =
  (isSameCustomer: () => boolean): AppThunk<Promise<ShoppingOptions>> =>
  async (dispatch, getState, { listApi, orbelService }) => {
    const isMember = featureStore().isSolvoUserSelector(getState());
    const isMembershipKnown = Boolean(featureStore().userInfo);
    const readPlaces = async () => {
      await withErrorPrefix('Failed to set shopping metadata ', listApi.getShoppingMetadata());
      // Wait for a pending move of the customer: until it ends, the service returns the old location.
      await orbelService.waitForChanges();
      return orbelService.getOrbelData();
    };
    const orbelData = await withErrorPrefix('Unable to get ORBEL data: ', readPlaces());
    // The search contains the postal code of the customer's address.
    const stores = isSameCustomer() ? dispatch(findWalkInStores(orbelData)) : Promise.resolve([]);
    const walkInStores = await withErrorPrefix('Unable to get eligible in-store shopping brands ', stores);
    return { orbelData, walkInStores, isMember, isMembershipKnown };
  };

const findWalkInStores =
  ({ destinationType, ...data }: IOrbelData): AppThunk<Promise<ShoppingOptions['walkInStores']>> =>
  async (_, __, { listApi }) => {
    const postalCodes: Readonly<Record<string, string | undefined>> = {
      [DestinationType.ADDRESS_ID]: data.selectedDeliveryAddress?.zipCode ?? data.selectedPickupStore?.postalCode,
      [DestinationType.POSTAL_CODE]: data.currentZipCode,
    };
    if (destinationType === undefined || !(destinationType in postalCodes)) return [];
    const search = async () => {
      const found = await listApi.getListOfStoresAsync(false, null, [], postalCodes[destinationType]);
      if (!found) throw new Error(STATUS.NETWORK_FAILURE.text);
      return found instanceof Error ? [] : found.places;
    };
    const stores = await withErrorPrefix('Unable to get eligible in-store shopping stores: ', search());
    return stores.filter(isStoreSelectionCarouselEligible);
  };

/** If the app was opened for a main brand, shows only that one. */
function matchesLaunchBrand(state: IAppState): (brand: ShoppingBrand) => boolean {
  const launchBrandId = ingressInfoSelector(state).query.get('clmBrandId');
  const isMainBrand = launchBrandId === GVM_BRAND_ID || launchBrandId === BRIZO_BRAND_ID;
  return ({ id }) => !isMainBrand || id === launchBrandId;
}

type TabContext = { readonly isMember: boolean; readonly heading: string; readonly corvaneBaseUrl: string };

const buildShoppingTab = (
  brand: ShoppingBrand,
  { isMember, heading, corvaneBaseUrl }: TabContext,
): ShoppingTabProps => ({
  tabId: brand.id,
  headerSection: { heading, subHeading: BrandDisplayName[brand.id] ?? brand.contextName },
  bannerSection: { brand: isMember ? brand : { ...brand, brandRoles: [RoleIds.InStore] } },
  corvaneBaseUrl,
});

/** Keeps the tab's choice if it is still valid. */
const setDefaultStoreSelectionForShoppingTab =
  (brand: ShoppingBrand, shoppingOptions: ShoppingOptions): AppThunk =>
  (dispatch, getState, { clock }) => {
    const preference = storeShoppingPreferenceSelector(getState(), brand.id);
    if (isSelectionValid(preference, shoppingOptions)) return;
    const state = getState();
    const appChoice: AppChoice = { online: onlineShoppingSelectionSelector(state), inStore: state.store };
    const first = getInitialSelection(brand, preference, shoppingOptions, appChoice);
    if (!first) return;
    const { currentAddressId } = shoppingOptions.orbelData;
    dispatch(setStoreSelection(first.selection));
    dispatch(setInstoreLastKnownOrbelId(brand.id, currentAddressId));
    if (first.store) dispatch(setStoreForInStore(brand.id, first.store, 'Manual', clock.now()));
  };
