import { useEffect } from 'react';
import { Image, TouchableOpacity } from 'react-native';
import { useSelector } from 'react-redux';
import { onPressEditStorePreferences } from '~/actions/stores/editStorePreferences';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager } from '~/resources/current';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/uikit/appStore';

/** Invites the customer to be notified near their stores. */
export function GeofenceIngressBanner() {
  const isOffered = useSelector((state: IAppState) => featureStore().isGeofenceIngressBannerEnabledSelector(state));
  const isFromMarketing = useSelector((state: IAppState) =>
    featureStore().shouldShowGeofenceIngressBannerForMarketingSelector(state),
  );
  const isSupported = useSelector((state: IAppState) => featureStore().isGeofenceFeatureSupported(state));
  return isSupported && (isOffered || isFromMarketing) ? <Banner isFromMarketing={isFromMarketing} /> : null;
}

function Banner({ isFromMarketing }: { isFromMarketing: boolean }) {
  const dispatch = useAppDispatch();
  const asksAtOnce = useSelector((state: IAppState) =>
    featureStore().isGeofencePermissionsMarketingIngressEnabledSelector(state),
  );
  const press = () => dispatch(onPressEditStorePreferences(EVENT.CLICK_GEOFENCE_INGRESS_BANNER));
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever follows such a link wants it once
  useEffect(() => {
    if (isFromMarketing && asksAtOnce) press();
  }, []);
  const { getImageUri, getImageStyle } = getImageManager();
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={getLocalizedConstants().SELECT_STORES_TO_BE_NOTIFIED}
      onPress={press}
    >
      <Image source={{ uri: getImageUri('GEOFENCE_INGRESS') }} style={getImageStyle('GEOFENCE_INGRESS')} />
    </TouchableOpacity>
  );
}
