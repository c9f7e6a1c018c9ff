import type { AppMetrics } from '~/actions/metrics/appMetrics';
import type { ApplicationContext } from '~/core/context/applicationContext';
import type { LocationPermission } from '~/platform/interfaces';
import type { Coordinates, HostPosition, LocationModule, LocationOptions } from '~/sdk/model/hostModules';
import { EVENT } from '~/state/metrics/events';

/** The host's position with the coordinates at the top level. Some hosts nest them in `coords`. */
export type LocatedPosition = HostPosition & Coordinates;

type Dependencies = {
  readonly applicationContext: Pick<ApplicationContext, 'getLocationModule'>;
  readonly metrics: AppMetrics;
  readonly locationPermission: LocationPermission;
};

export type LocationService = ReturnType<typeof createLocationService>;

/**
 * Reads the device's position, and the permission for it. Without the host's location module, all calls fail except
 * `isLocationPermissionDenied`.
 */
export const createLocationService = ({ applicationContext, metrics, locationPermission }: Dependencies) => ({
  async getCurrentLocation(options?: LocationOptions): Promise<LocatedPosition> {
    const position = await applicationContext.getLocationModule().getCurrentLocation(options);
    metrics.start(EVENT.CURRENT_LOCATION).addRawData(toRawData(position)).recordEvent();
    return { ...position, ...coordinatesOf(position) };
  },
  requestLocationPermission: (...[handlers]: Parameters<LocationModule['requestLocationPermission']>) =>
    applicationContext.getLocationModule().requestLocationPermission(handlers),
  checkLocationPermission: async () => Boolean(await applicationContext.getLocationModule().checkLocationPermission()),
  /** `true` if the customer has denied the permission, `false` if they were never asked or the system doesn't say. */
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
