import { Platform } from 'react-native';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppServices, AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/sdk/model/events';
import { showLongMessage } from './tool';

/** Shows how accurately and how fast the device finds its location. */
export const showLocationDetails: AppThunk<Promise<void>> = async (dispatch, _, services) => {
  const { locationService } = services;
  const permission = new Promise<boolean>((resolve, reject) => {
    locationService.requestLocationPermission({
      onGranted: () => resolve(true),
      onDenied: () => resolve(false),
      onError: reject,
    });
  });
  const isGranted = await permission.catch(() => undefined);
  dispatch(
    recordSdkEvent(EVENT.LOCATION_PERMISSION, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) =>
      event.addIsLocationEnabled(isGranted === true),
    ),
  );
  if (isGranted) await compareLocationDetails(services);
  if (isGranted === undefined) {
    const version = Platform.OS === 'ios' ? '13.18' : '18.18';
    showLongMessage(`Permission service available only for app version ${version} or higher`, 5_000, 10);
  }
};

async function compareLocationDetails(services: AppServices): Promise<void> {
  const low = await describeLocation(services, false);
  showLongMessage(`${low}\n${await describeLocation(services, true)}`);
}

async function describeLocation({ locationService, clock }: AppServices, enableHighAccuracy: boolean) {
  const start = clock.now();
  const location = await locationService.getCurrentLocation({ enableHighAccuracy, maximumAge: 0 });
  const { accuracy = unknown, speed = unknown, altitude = unknown, altitudeAccuracy } = location;
  return [
    `${enableHighAccuracy ? 'high' : 'low'}AccuracyLatency = ${clock.now() - start}`,
    `latitude = ${location.latitude} | longitude = ${location.longitude}`,
    `coordinate accuracy = ${accuracy} meters`,
    `speed = ${speed} meters per second`,
    `altitude = ${altitude}${altitudeAccuracy ? ` | altitudeAccuracy = ${altitudeAccuracy}meters` : ''}`,
  ].join('\n');
}

/** Many devices don't report all values. */
const unknown = 'unknown';
