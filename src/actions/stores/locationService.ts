import type { AppMetrics } from '~/actions/metrics/appMetrics';
import type { ApplicationContext } from '~/core/context/applicationContext';
import type { LocationPermission } from '~/platform/interfaces';
import type { Coordinates, HostPosition, LocationModule, LocationOptions } from '~/sdk/model/hostModules';
import { EVENT } from '~/state/metrics/events';

/** The host's answer with the coordinates at the top, wherever the host has put them. */
export type LocatedPosition = HostPosition & Coordinates;

type Dependencies = {
  readonly applicationContext: Pick<ApplicationContext, 'getLocationModule'>;
  readonly metrics: AppMetrics;
  readonly locationPermission: LocationPermission;
};

export type LocationService = ReturnType<typeof createLocationService>;

/** Where the device is, as far as host and customer allow. Without the host's module every question fails. */
export const createLocationService = ({ applicationContext, metrics, locationPermission }: Dependencies) => ({
  async getCurrentLocation(options?: LocationOptions): Promise<LocatedPosition> {
    const position = await applicationContext.getLocationModule().getCurrentLocation(options);
    metrics.start(EVENT.CURRENT_LOCATION).addRawData(toRawData(position)).recordEvent();
    return { ...position, ...coordinatesOf(position) };
  },
  requestLocationPermission: (...[handlers]: Parameters<LocationModule['requestLocationPermission']>) =>
    applicationContext.getLocationModule().requestLocationPermission(handlers),
  checkLocationPermission: async () => Boolean(await applicationContext.getLocationModule().checkLocationPermission()),
  /** Refused, and not merely never asked for. A system that does not tell has refused nothing. */
  isLocationPermissionDenied: () => locationPermission.isDenied().catch(() => false),
});

export const coordinatesOf = (position: HostPosition): Coordinates =>
  'coords' in position ? position.coords : position;

function toRawData(position: HostPosition) {
  const coordinates = 'coords' in position ? position.coords : position.accuracy ? position : undefined;
  return {
    locationStatus: position.status,
    locationStatusText: position.statusText,
    ...(coordinates && {
      locationAccuracy: coordinates.accuracy,
      altitudeAccuracy: coordinates.altitudeAccuracy ?? ('coords' in position ? undefined : ''),
      locationHeading: coordinates.heading,
      speed: coordinates.speed,
    }),
  };
}
