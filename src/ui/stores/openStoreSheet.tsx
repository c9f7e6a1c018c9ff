/*
 * Opens the store selection, as a sheet or as a page depending on a feature flag. The sheet holds
 * a carousel of stores and can give way to a postal code form, which leads back to the sheet. A
 * search for the sheet starts when it opens, not when it is rendered, and the same options object
 * notices on closing whether the customer left before the stores arrived.
 */
import { Dimensions } from 'react-native';
import { fetchStoresList } from '~/actions/stores/findStores';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { Pages } from '~/resources/pages';
import { isStatusAwareSelector } from '~/selectors/shopping/storeLink';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { waitingForStoreListSelector } from '~/state/stores/store';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import type { BottomSheetOptions, SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { PostalCodeForm } from './PostalCodeForm';
import { StoreSelectionCarousel } from './StoreSelectionCarousel';

/** Opens the store selection: depending on the app, a sheet or a page. */
export const openStorePageOrSheet =
  (openSheet: (isSearching: boolean) => AppThunk): AppThunk =>
  (dispatch, getState, { applicationContext, metrics }) => {
    // The caller supplies the sheet, so different store sheets can share this choice. It is opened
    // with a search, as the page below gets one too.
    if (featureStore().isStoreSelectionCarouselEnabled(getState())) {
      dispatch(openSheet(true));
    } else {
      // The page doesn't start a search itself.
      void dispatch(fetchStoresList(true));
      // Navigation doesn't wait for the search, so the page can appear before its stores do.
      applicationContext.getAppNavModule().forward(Pages.Store_Selection_Page, {});
    }
    metrics.startLogQuarn(EVENT.OPEN_STORE_SELECTOR).recordEvent();
  };

/** Opens the sheet, and searches for stores if `isSearching`. Otherwise it shows the stores of the last search. */
export const openStoreSheet =
  (isSearching: boolean): AppThunk =>
  (dispatch) =>
    bottomSheetManager.renderBottomSheet(
      <StoreSheet onRenderPostalCodeForm={() => dispatch(openPostalCodeSheet())} />,
      dispatch(storeSheetOptions(isSearching)),
    );

/** Sheet options for all store selection sheets. */
export const storeSheetOptions =
  (isSearching: boolean): AppThunk<BottomSheetOptions & { initialPosition: number }> =>
  (dispatch, getState, { clock, metrics }) => {
    // Shared by the two callbacks below and separate for each call of storeSheetOptions. It stays
    // undefined if this sheet started no search.
    let searchedAt: number | undefined;
    return {
      ingressType: 'treskIngress',
      initialPosition: getInitialPosition(getState()),
      dismissButtonText: isStatusAwareSelector(getState()) ? 'CANCEL' : 'DONE',
      onOpen() {
        if (!isSearching) return;
        // Taken before the dispatch, so that the measured time covers the whole search.
        searchedAt = clock.now();
        void dispatch(fetchStoresList(false));
      },
      onClose() {
        // Leaving counts as abandoning only if this sheet started a search and the list is still
        // awaited. The state is read at closing time, since the one from opening would be out of
        // date.
        if (searchedAt === undefined || !waitingForStoreListSelector(getState())) return;
        metrics.startLogQuarn(EVENT.STORE_SELECTION_ABANDONED_IN_STORE, searchedAt).recordEvent();
      },
    };
  };

/** Each button below the stores needs another tenth of the window. */
function getInitialPosition(state: IAppState): number {
  const features = featureStore();
  const canClearAll =
    features.isStatusAwareStoreSelectorLaunched(state) && features.isStatusAwareStoreSelectorV1Enabled(state);
  const buttons = [features.isOrderMyGroceryEnabledSelector(state), canClearAll].filter(Boolean).length;
  // On a window 375 wide with one button this gives (1 + 5) / 10 = 0.6; on one 320 wide with both
  // buttons (2 + 6) / 10 = 0.8. The result thus lies between 0.5 and 0.8.
  return (buttons + (Dimensions.get('window').width <= 320 ? 6 : 5)) / 10;
}

/**
 * The sheet's props are partial because openStoreSheet creates this element with the form callback
 * alone. Hence close is called only if it is there.
 */
const StoreSheet = ({
  close,
  onRenderPostalCodeForm,
  ...sheet
}: Partial<SheetContentProps> & { onRenderPostalCodeForm: () => void }) => (
  <GenericBottomSheetList
    {...sheet}
    lists={[
      <StoreSelectionCarousel
        key="INGRESS_STORE_SELECTION_CAROUSEL"
        close={() => void close?.()}
        onRenderPostalCodeForm={onRenderPostalCodeForm}
      />,
    ]}
  />
);

const openPostalCodeSheet = (): AppThunk => (dispatch) => {
  // Passing false means that the return starts no search of its own, and that closing the sheet
  // afterwards logs no abandonment.
  const showStores = () => dispatch(openStoreSheet(false));
  const form = (
    <PostalCodeForm
      key="INGRESS_POSTAL_CODE_FORM"
      getSubscribedStores={false}
      onSubmit={showStores}
      onRenderStoreSelectionCarousel={showStores}
      resizeBottomSheet={bottomSheetManager.resizeBottomSheet}
    />
  );
  bottomSheetManager.renderBottomSheet(<GenericBottomSheetList lists={[form]} />, {
    ingressType: 'treskPostalCodeForm',
    initialPosition: 0.5,
    finalPosition: 0.5,
  });
};
