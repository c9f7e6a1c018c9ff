import { type ReactNode, useEffect, useState } from 'react';
import { Platform, ScrollView, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { fetchStoresList } from '~/actions/stores/findStores';
import { optInGeofenceNotification, toggleSubscriptionFromStore } from '~/actions/stores/saveStores';
import { featureStore } from '~/core/features/current';
import { useTextScale } from '~/platform/textScale';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { bannerManager } from '~/resources/notices';
import { themed } from '~/resources/themed';
import type { IStore } from '~/sdk/model/stores';
import { isOnlineSelector } from '~/sdk/state/network';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { isStoreSelectionListEligible } from '~/state/stores/eligibility';
import {
  availableStoresViewDataSelector,
  fetchStoresErrorSelector,
  savedPostalCodeSelector,
  storeIdsWaitingForSubscriptionSelector,
  waitingForStoreListSelector,
} from '~/state/stores/store';
import { useAppDispatch, useServices } from '~/ui/kit/appStore';
import { TimedMessageBanner } from '~/ui/kit/banners/TimedMessageBanner';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { PositionRecorder } from '~/ui/kit/intendedTaps';
import { AlertText } from '~/ui/kit/text/AlertText';
import { Text } from '~/ui/kit/text/Text';
import { PlainPostalCodeForm } from './PostalCodeForm';
import { StoreInformationCard } from './StoreInformationCard';
import { GeofencingStoreListSkeleton } from './skeletons';
import { storeStyles } from './storeStyles';

const MAX_SAVED_STORES = 10;

/** Lists the stores that were found. A heart saves a store. */
export function StoreSelectionList() {
  const stores = useSelector(availableStoresViewDataSelector);
  const error = useSelector(fetchStoresErrorSelector);
  const isOnline = useSelector(isOnlineSelector);
  const permissions = usePermissions();
  const { NO_STORES_MESSAGE, POOR_CONNECTION_PLEASE_TRY_AGAIN, TRY_AGAIN, REFRESH } = getLocalizedConstants();

  if (useSelector(waitingForStoreListSelector)) return <GeofencingStoreListSkeleton />;
  if (stores.length > 0)
    return <ListOfStores stores={stores} header={<Header error={error} permissions={permissions} />} />;
  if (isOnline && error) return <Retry message={error.message} button={TRY_AGAIN} />;
  return (
    <Retry
      header={<Header permissions={permissions} />}
      message={isOnline ? NO_STORES_MESSAGE : POOR_CONNECTION_PLEASE_TRY_AGAIN}
      button={REFRESH.toUpperCase()}
    />
  );
}

function ListOfStores({ stores, header }: { stores: readonly IStore[]; header: ReactNode }) {
  const isBrizoListed = useSelector((state: IAppState) => featureStore().isGeofenceBrizoEnabledSelector(state));
  const isTestCustomer = useSelector((state: IAppState) => featureStore().isTreskPlenoraTestCustomerSelector(state));
  const pendingStoreIds = useSelector(storeIdsWaitingForSubscriptionSelector);
  const isNearCustomer = useSelector(savedPostalCodeSelector) === undefined;
  const dispatch = useAppDispatch();

  function toggleStoreSubscription(store: IStore) {
    // Count pending stores, too: otherwise quick taps could exceed the limit.
    const saved = stores.filter(
      ({ id, subscribedForGeofencing }) => subscribedForGeofencing || pendingStoreIds.includes(id),
    );
    if (saved.length < MAX_SAVED_STORES || store.subscribedForGeofencing)
      return void dispatch(toggleSubscriptionFromStore(store));
    const message = getLocalizationManager().getLocalizedStrings('selectStoresLimit', {
      count: String(MAX_SAVED_STORES),
    });
    bannerManager.renderBanner({ message, viewStyle: styles().banner });
  }

  return (
    <>
      <TimedMessageBanner />
      <ScrollView contentContainerStyle={styles().list} keyboardShouldPersistTaps="handled">
        {header}
        <PositionRecorder causes={[stores]} />
        {stores
          .filter((store) => isStoreSelectionListEligible(store, isBrizoListed, isTestCustomer))
          .map((store) => {
            const isPending = pendingStoreIds.includes(store.id);
            const toggle = () => toggleStoreSubscription(store);
            return (
              <StoreInformationCard
                key={store.id}
                layout="WIDE"
                store={store}
                displayDistance={isNearCustomer}
                isCardEnabled={!isPending}
                onSelectCard={toggle}
                heart={{
                  isSelected: store.subscribedForGeofencing,
                  isEnabled: !isPending,
                  isLoading: isPending,
                  onPress: toggle,
                }}
              />
            );
          })}
        <Spacer />
      </ScrollView>
    </>
  );
}

function Retry({ header, message, button }: { header?: ReactNode; message: string; button: string }) {
  const dispatch = useAppDispatch();
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
      {header}
      <AlertText style={[storeStyles().message, storeStyles().error]}>{message}</AlertText>
      <BlockButton text={button} onPress={() => void dispatch(fetchStoresList(true))} />
      <Spacer />
    </ScrollView>
  );
}

/** As high as the page's button, which covers the end of the list and grows with its text. */
const Spacer = () => <View style={{ height: 60 + 20 * useTextScale() }} />;

function Header({ error, permissions }: { error?: Error | undefined; permissions: Permissions }) {
  const [isTyping, setIsTyping] = useState(false);
  const { metrics } = useServices();
  return (
    <>
      {isTyping ? (
        <PlainPostalCodeForm
          getSubscribedStores
          onSubmit={() => {
            metrics.startLogQuarn(EVENT.SUBMIT_POSTAL_CODE_SERACH).recordEvent();
            setIsTyping(false);
          }}
        />
      ) : (
        <PostalCodeSelector onPress={() => setIsTyping(true)} />
      )}
      {error && <AlertText style={[storeStyles().message, storeStyles().error]}>{error.message}</AlertText>}
      <Text style={storeStyles().message}>{getLocalizedConstants().NORRA_CAN_REMEMBER}</Text>
      <PermissionWarnings {...permissions} />
    </>
  );
}

function PostalCodeSelector({ onPress }: { onPress: () => void }) {
  const postalCode = useSelector(savedPostalCodeSelector);
  return (
    <TouchableOpacity style={styles().postalCode} accessibilityRole="button" onPress={onPress}>
      <ImageIcon image="MAP_PIN_ICON" />
      <Text style={styles().postalCodeText}>{postalCode ?? getLocalizedConstants().SEARCH_FOR_US_ZIPCODE}</Text>
    </TouchableOpacity>
  );
}

type Permissions = { hasNotificationPermission: boolean; hasLocationPermission: boolean; isLocationDenied: boolean };

/** Checks the permissions once, on mount. Until then, all are `false`. */
function usePermissions(): Permissions {
  const { applicationContext, locationService } = useServices();
  const dispatch = useAppDispatch();
  const [permissions, setPermissions] = useState({
    hasNotificationPermission: false,
    hasLocationPermission: false,
    isLocationDenied: false,
  });
  useEffect(() => {
    const checkPermissions = async () => {
      const { status: hasNotificationPermission } = await applicationContext
        .getPermissionHelper()
        .checkNotificationPermission();
      const hasLocationPermission = await locationService.checkLocationPermission();
      const isLocationDenied = await locationService.isLocationPermissionDenied();
      if (hasNotificationPermission && hasLocationPermission) void dispatch(optInGeofenceNotification());
      setPermissions({ hasNotificationPermission, hasLocationPermission, isLocationDenied });
    };
    checkPermissions().catch(() => undefined);
  }, [applicationContext, locationService, dispatch]);
  return permissions;
}

function PermissionWarnings({ hasNotificationPermission, hasLocationPermission, isLocationDenied }: Permissions) {
  const texts = getLocalizedConstants();
  const isIos13 = Number.parseInt(String(Platform.Version), 10) === 13;
  const locationInstructions = isIos13
    ? texts.LOCATION_PERMISSION_NOT_ALWAYS_ON_IOS13
    : texts.LOCATION_PERMISSION_NOT_ALWAYS_ON;
  return (
    <>
      {isLocationDenied ? (
        <Text style={[storeStyles().warning, storeStyles().error]}>{texts.LOCATION_PERMISSION_DENIED_ERR}</Text>
      ) : (
        Platform.OS === 'ios' &&
        !hasLocationPermission && <Text style={storeStyles().warning}>{locationInstructions}</Text>
      )}
      {!hasNotificationPermission && (
        <Text style={[storeStyles().warning, storeStyles().error]}>{texts.NOTIFICATION_PERMISSION_ERR}</Text>
      )}
    </>
  );
}

const styles = themed((theme) => ({
  list: { flexGrow: 1 },
  banner: { marginHorizontal: 20 },
  postalCode: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 47,
    marginTop: 15,
    marginHorizontal: 15,
    borderWidth: 1,
    borderColor: '#A6A6A6',
    borderRadius: 3,
  },
  postalCodeText: { color: theme.editSavedStoresSearchForZipCodeTextColor, fontSize: 15, lineHeight: 20 },
}));
