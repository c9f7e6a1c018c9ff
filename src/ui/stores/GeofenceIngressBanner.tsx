import { useEffect } from 'react';
import { Image, TouchableOpacity } from 'react-native';
import { useSelector } from 'react-redux';
import { onPressEditStorePreferences } from '~/actions/stores/editStorePreferences';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager } from '~/resources/current';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';

/** Invites the customer to turn on notifications near their stores. */
export const GeofenceIngressBanner = () => (useSelector(isBannerShownSelector) ? <Banner /> : null);

function isBannerShownSelector(state: IAppState): boolean {
  const features = featureStore();
  const isOffered =
    features.isGeofenceIngressBannerEnabledSelector(state) ||
    features.shouldShowGeofenceIngressBannerForMarketingSelector(state);
  // Check it last: it compares versions, and this selector runs at each change of the state.
  return isOffered && features.isGeofenceFeatureSupported(state);
}

const shouldOpenAtOnceSelector = (state: IAppState) =>
  featureStore().shouldShowGeofenceIngressBannerForMarketingSelector(state) &&
  featureStore().isGeofencePermissionsMarketingIngressEnabledSelector(state);

function Banner() {
  const dispatch = useAppDispatch();
  const shouldOpenAtOnce = useSelector(shouldOpenAtOnceSelector);
  const press = () => dispatch(onPressEditStorePreferences(EVENT.CLICK_GEOFENCE_INGRESS_BANNER));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a marketing link opens the preferences only once
  useEffect(() => {
    if (shouldOpenAtOnce) press();
  }, []);
  const { getImageUri, getImageStyle } = getImageManager();
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={getLocalizedConstants().SELECT_STORES_TO_BE_NOTIFIED}
      onPress={press}
    >
      <Image source={{ uri: getImageUri('GEOFENCE_INGRESS') }} style={[getImageStyle('GEOFENCE_INGRESS'), fullWidth]} />
    </TouchableOpacity>
  );
}

/** The image's own width is the window's at start-up, and doesn't follow rotation. */
const fullWidth = { width: '100%' } as const;
