import type { AppMetrics } from '~/actions/metrics/appMetrics';
import type { ApplicationContext } from '~/core/context/applicationContext';
import type { LocationPermission } from '~/platform/ports';
import type { Coordinates, HostPosition, LocationModule, LocationOptions } from '~/sdk/model/hostModules';
import { EVENT } from '~/state/metrics/events';

/** The host's answer with the coordinates at the top, wherever the host has put them. */
export type LocatedPosition = HostPosition & Coordinates;

type Surroundings = {
  readonly applicationContext: Pick<ApplicationContext, 'getLocationModule'>;
  readonly metrics: AppMetrics;
  readonly locationPermission: LocationPermission;
};

export type LocationService = ReturnType<typeof createLocationService>;

/** Where the device is, as far as host and customer allow. Without the host's module every question fails. */
export const createLocationService = ({ applicationContext, metrics, locationPermission }: Surroundings) => ({
  async getCurrentLocation(options?: LocationOptions): Promise<LocatedPosition> {
    const answer = await applicationContext.getLocationModule().getCurrentLocation(options);
    metrics.start(EVENT.CURRENT_LOCATION).addRawData(factsOf(answer)).recordEvent();
    return { ...answer, ...coordinatesOf(answer) };
  },
  requestLocationPermission: (...[handlers]: Parameters<LocationModule['requestLocationPermission']>) =>
    applicationContext.getLocationModule().requestLocationPermission(handlers),
  checkLocationPermission: async () => Boolean(await applicationContext.getLocationModule().checkLocationPermission()),
  /** Refused, and not merely never asked for. A system that does not tell has refused nothing. */
  isLocationPermissionDenied: () => locationPermission.isDenied().catch(() => false),
});

export const coordinatesOf = (answer: HostPosition): Coordinates => ('coords' in answer ? answer.coords : answer);

function factsOf(answer: HostPosition) {
  const coordinates = 'coords' in answer ? answer.coords : answer.accuracy ? answer : undefined;
  return {
    locationStatus: answer.status,
    locationStatusText: answer.statusText,
    ...(coordinates && {
      locationAccuracy: coordinates.accuracy,
      altitudeAccuracy: coordinates.altitudeAccuracy ?? ('coords' in answer ? undefined : ''),
      locationHeading: coordinates.heading,
      speed: coordinates.speed,
    }),
  };
}
