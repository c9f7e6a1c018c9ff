import { fetchStoresList } from '~/actions/stores/findStores';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { Pages } from '~/resources/pages';
import { EVENT } from '~/state/metrics/events';
import { waitingForStoreListSelector } from '~/state/stores/store';
import { GenericBottomSheetList } from '~/uikit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/uikit/sheet/bottomSheetManager';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { PostalCodeForm } from './PostalCodeForm';
import { StoreSelectionCarousel } from './StoreSelectionCarousel';

/** Some apps have a page for the choice of a store, others the sheet. */
export const openStoreChoice =
  (): AppThunk =>
  (dispatch, getState, { applicationContext, metrics }) => {
    if (featureStore().isStoreSelectionCarouselEnabled(getState())) {
      dispatch(openStoreSheet(true));
    } else {
      // The page waits for its stores; it looks for none itself.
      void dispatch(fetchStoresList(true));
      applicationContext.getAppNavModule().forward(Pages.Store_Selection_Page, {});
    }
    metrics.startLogQuarn(EVENT.OPEN_STORE_SELECTOR).recordEvent();
  };

/** With the stores that are known, or with a search for them. */
export const openStoreSheet =
  (isSearching: boolean): AppThunk =>
  (dispatch, getState, { clock, metrics }) => {
    let searchedAt: number | undefined;
    bottomSheetManager.renderBottomSheet(
      <StoreSheet onRenderPostalCodeForm={() => dispatch(openPostalCodeSheet())} />,
      {
        ingressType: 'treskIngress',
        initialPosition: 0.5,
        onOpen() {
          if (!isSearching) return;
          searchedAt = clock.now();
          void dispatch(fetchStoresList(false));
        },
        onClose() {
          if (searchedAt === undefined || !waitingForStoreListSelector(getState())) return;
          metrics.startLogQuarn(EVENT.STORE_SELECTION_ABANDONED_IN_STORE, searchedAt).recordEvent();
        },
      },
    );
  };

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
