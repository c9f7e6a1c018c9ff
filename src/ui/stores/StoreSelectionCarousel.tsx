import { useEffect, useState } from 'react';
import { ScrollView, TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { setStoreForInStoreView, unsetStoreForInStoreView } from '~/actions/stores/chooseStore';
import { onPressEditStorePreferences } from '~/actions/stores/editStorePreferences';
import { fetchStoresList } from '~/actions/stores/findStores';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { IngressType, type IStore } from '~/sdk/model/stores';
import { isOnlineSelector } from '~/sdk/state/network';
import { selectedStoreIdSelector } from '~/selectors/stores/selectedStore';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { isStoreSelectableForInStoreView, isStoreSelectionCarouselEligible } from '~/state/stores/eligibility';
import {
  availableStoresSelector,
  fetchStoresErrorAllowRetrySelector,
  fetchStoresErrorSelector,
  savedPostalCodeSelector,
  setStoreErrorSelector,
  storeIdsWaitingForSelectionSelector,
  storeIdsWaitingForSubscriptionSelector,
  waitingForStoreListSelector,
} from '~/state/stores/store';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { Skeleton, SkeletonBlock } from '~/ui/kit/Skeleton';
import { bottomSheetStyles, LIST_ROW_HEIGHT } from '~/ui/kit/sheet/bottomSheetStyles';
import { TESTID } from '~/ui/kit/testIds';
import { AlertText } from '~/ui/kit/text/AlertText';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { StoreInformationCard } from './StoreInformationCard';
import { DEFAULT_SKELETON_CARD_OUTER_WIDTH, range, StoreInformationCardSkeleton } from './skeletons';
import { storeStyles } from './storeStyles';

type Props = {
  /** Closes the surrounding sheet. */
  close: () => void;
  onRenderPostalCodeForm: () => void;
};

/** A horizontal list of nearby stores, in which the customer chooses one for the in-store view. */
export function StoreSelectionCarousel({ close, onRenderPostalCodeForm }: Props) {
  const stores = useSelector(availableStoresSelector);
  const error = useSelector(fetchStoresErrorSelector);
  const isOnline = useSelector(isOnlineSelector);
  const hasLocationPermission = useLocationPermission();
  const { POOR_CONNECTION_PLEASE_TRY_AGAIN, NO_STORES_MESSAGE, REFRESH } = getLocalizedConstants();
  if (useSelector(waitingForStoreListSelector)) return <CarouselSkeleton />;

  const hasStores = Boolean(stores?.length);
  const renderContent = () => {
    if (!isOnline && !hasStores)
      return <Retry message={POOR_CONNECTION_PLEASE_TRY_AGAIN} button={REFRESH.toUpperCase()} />;
    if (stores && hasStores) return <Cards stores={stores} close={close} />;
    if (error) return <ErrorBlock />;
    if (hasLocationPermission) return <Retry message={NO_STORES_MESSAGE} button={REFRESH.toUpperCase()} />;
    return undefined;
  };
  const content = renderContent();
  return (
    <View>
      <Header close={close} />
      {content ?? <UseMyLocation onRenderPostalCodeForm={onRenderPostalCodeForm} />}
      <PostalCodeLine isCentered={!content} onPress={onRenderPostalCodeForm} />
    </View>
  );
}

/** Checks the permission once, on mount. If it is granted later, the search that follows finds stores. */
function useLocationPermission() {
  const { locationService } = useServices();
  const [hasLocationPermission, setHasLocationPermission] = useState(false);
  useEffect(() => {
    locationService.checkLocationPermission().then(setHasLocationPermission, () => undefined);
  }, [locationService]);
  return hasLocationPermission;
}

function Header({ close }: Pick<Props, 'close'>) {
  const { CHOOSE_YOUR_STORE, EDIT_SAVED_STORE, VIEW_LIST_BY_STORE_AND_INFO } = getLocalizedConstants();
  const dispatch = useAppDispatch();
  const canSave = useSelector(
    (state: IAppState) => featureStore().isGeofenceEnabled(state) && featureStore().isGeofenceFeatureSupported(state),
  );
  const { bottomSheetHeaderView, bottomSheetHeaderText, searchNearYouTextStyle } = bottomSheetStyles();

  const goToEditStorePreferences = () =>
    dispatch(onPressEditStorePreferences(EVENT.CLICK_STORE_SELECTION_GEOFENCING, close));
  return (
    <>
      <View style={[bottomSheetHeaderView, styles().header]}>
        <Text style={[bottomSheetHeaderText, styles().title]} role="heading">
          {CHOOSE_YOUR_STORE}
        </Text>
        {canSave && (
          <TouchableOpacity style={styles().link} accessibilityRole="button" onPress={goToEditStorePreferences}>
            <Text style={searchNearYouTextStyle}>{EDIT_SAVED_STORE}</Text>
          </TouchableOpacity>
        )}
      </View>
      <Text style={styles().subtitle}>{VIEW_LIST_BY_STORE_AND_INFO}</Text>
    </>
  );
}

function Cards({ stores, close }: { stores: readonly IStore[]; close: () => void }) {
  const dispatch = useAppDispatch();
  const selectedId = useSelector(selectedStoreIdSelector);
  const pendingStoreIds = useSelector(storeIdsWaitingForSelectionSelector);
  const isBusy = useSelector(storeIdsWaitingForSubscriptionSelector).length + pendingStoreIds.length > 0;
  const isTestCustomer = useSelector((state: IAppState) => featureStore().isTreskPlenoraTestCustomerSelector(state));

  const choose = (store: IStore) =>
    store.id === selectedId
      ? dispatch(unsetStoreForInStoreView())
      : dispatch(setStoreForInStoreView(store, IngressType.Manual, (error) => !error && close()));

  return (
    <>
      <ErrorBlock />
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles().cards}>
        {stores.filter(isStoreSelectionCarouselEligible).map((store) => (
          <StoreInformationCard
            key={store.id}
            layout="DEFAULT"
            store={store}
            displayDistance
            isCardSelected={store.id === selectedId}
            isCardEnabled={!isBusy}
            isCardLoading={pendingStoreIds.includes(store.id)}
            isLaunched={isStoreSelectableForInStoreView(store, isTestCustomer)}
            onSelectCard={() => void choose(store)}
          />
        ))}
      </ScrollView>
    </>
  );
}

function ErrorBlock() {
  const fetchError = useSelector(fetchStoresErrorSelector);
  const setError = useSelector(setStoreErrorSelector);
  const canRetry = useSelector(fetchStoresErrorAllowRetrySelector);
  const message = (fetchError ?? setError)?.message;
  if (!message) return null;
  return <Retry message={message} button={fetchError && canRetry ? getLocalizedConstants().TRY_AGAIN : undefined} />;
}

function Retry({ message, button }: { message: string; button: string | undefined }) {
  const dispatch = useAppDispatch();
  return (
    <>
      <AlertText style={[storeStyles().message, storeStyles().error]}>{message}</AlertText>
      {button && <BlockButton text={button} onPress={() => void dispatch(fetchStoresList(false))} />}
    </>
  );
}

function UseMyLocation({ onRenderPostalCodeForm }: Pick<Props, 'onRenderPostalCodeForm'>) {
  const texts = getLocalizedConstants();
  const { applicationContext } = useServices();
  const dispatch = useAppDispatch();
  const onRequestLocationPermission = () =>
    applicationContext
      .getPermissionHelper()
      .requestPermissions({ onGranted: () => void dispatch(fetchStoresList(false)), onDenied() {} })
      .catch(onRenderPostalCodeForm);
  return (
    <>
      <Text style={storeStyles().message}>
        {`${texts.TURN_ON_LOCATION_OR_ENTER_ZIP_CODE}\n${texts.LOCATION_PERMISSION_NOT_ALWAYS_ON}`}
      </Text>
      <BlockButton text={texts.USE_MY_LOCATION.toUpperCase()} onPress={() => void onRequestLocationPermission()} />
    </>
  );
}

function PostalCodeLine({ isCentered, onPress }: { isCentered: boolean; onPress: () => void }) {
  const postalCode = useSelector(savedPostalCodeSelector);
  const { SEARCH_FOR_NEW_US_ZIPCODE, SEARCH_FOR_US_ZIPCODE } = getLocalizedConstants();
  return (
    <TouchableOpacity
      style={[styles().postalCode, isCentered && styles().centered]}
      accessibilityRole="button"
      testID={TESTID.POSTAL_CODE_TEXT_WRAPPER}
      onPress={onPress}
    >
      <ImageIcon image="MAP_PIN_ICON" />
      {postalCode && <Text style={styles().code}>{postalCode}</Text>}
      <Text style={styles().muted}>{postalCode ? SEARCH_FOR_NEW_US_ZIPCODE : SEARCH_FOR_US_ZIPCODE}</Text>
    </TouchableOpacity>
  );
}

function CarouselSkeleton() {
  const { width } = useWindowDimensions();
  const count = Math.floor(width / DEFAULT_SKELETON_CARD_OUTER_WIDTH) + 1;
  return (
    <View style={styles().skeleton}>
      <Skeleton style={styles().skeletonLines}>
        <SkeletonBlock style={{ width: '50%', height: 18 }} />
        <SkeletonBlock style={{ width: '80%', height: 12 }} />
      </Skeleton>
      <ScrollView style={styles().skeletonCards} horizontal showsHorizontalScrollIndicator={false}>
        {range(count).map((card) => (
          <StoreInformationCardSkeleton key={card} layout="DEFAULT" />
        ))}
      </ScrollView>
      <Skeleton>
        <SkeletonBlock style={{ width: '60%', height: 12 }} />
      </Skeleton>
    </View>
  );
}

const styles = themed((theme) => ({
  // The link wraps below the title if it doesn't fit next to it.
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    minHeight: LIST_ROW_HEIGHT,
    paddingVertical: 11,
    paddingStart: 21,
    paddingEnd: 17,
  },
  title: { flexShrink: 1, marginVertical: 0, paddingStart: 0, paddingEnd: 0 },
  link: { flexShrink: 1, ...touchTargetFor(44, 20) },
  subtitle: { marginTop: 14, marginHorizontal: 21, color: theme.secondaryTextColor, fontSize: 14, lineHeight: 20 },
  cards: { paddingHorizontal: 15, paddingTop: 4 },
  postalCode: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    minHeight: 44,
    marginTop: 4,
    paddingHorizontal: 23,
  },
  centered: { alignSelf: 'center' },
  code: {
    color: theme.editSavedStoresSearchForZipCodeTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 14,
    lineHeight: 20,
  },
  muted: { color: theme.secondaryTextColor, fontSize: 14, lineHeight: 20 },
  skeleton: { gap: 16, padding: 21 },
  skeletonLines: { gap: 16 },
  skeletonCards: { marginEnd: -21 },
}));
