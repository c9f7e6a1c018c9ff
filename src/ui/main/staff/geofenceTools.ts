import type { AppServices, AppThunk } from '~/actions/thunk';
import { ingressInfoSelector } from '~/state/appState';
import { showLocationDetails } from './locationDetails';
import { LONG, type Tool, tell } from './tool';

const BRUMO_TOPIC = 'BRUMO:personalized';

const permissions = ({ applicationContext }: AppServices) => applicationContext.getPermissionHelper();
const topics = ({ applicationContext }: AppServices) => applicationContext.getNotificationModule();

/** Tells the answer, which may come long after the menu has closed. */
const asking = (
  text: string,
  ask: (services: AppServices) => Promise<string>,
  { closes = 'before', timeout }: Pick<Tool, 'closes'> & { timeout?: number } = {},
): Tool => ({ text, closes, run: async (_, __, services) => tell(await ask(services), timeout) });

const response = async (answer: Promise<object>) => `Got Permission response: ${JSON.stringify(await answer)}`;
const isTrue = async (answer: Promise<boolean>) => ((await answer) ? 'True' : 'False');

/** Once for each menu: what it tells of permissions grows longer as long as it is open. */
export const getGeofenceDebugMenuItems = (): readonly Tool[] => [
  asking('Check Notification Permissions', (services) => response(permissions(services).checkNotificationPermission())),
  asking('Check Notification Permissions (not working well)', async (services) => {
    const { status } = await permissions(services).checkNotificationPermission();
    return `Notification Permissions ${status ? 'granted' : 'NOT granted'}`;
  }),
  asking('Request Notification Permissions', (services) =>
    response(permissions(services).requestNotificationPermission()),
  ),
  asking(
    'Request Notification Permissions (not working well)',
    (services) =>
      permissions(services)
        .requestNotificationPermission()
        .then(
          ({ status }) => `Permissions ${status ? 'Granted' : 'NOT Granted'}`,
          () => 'Failed',
        ),
    { closes: 'after' },
  ),
  asking(
    'Get Notification Subscription Ids',
    async (services) => `Done: ${await topics(services).getListOfSubscriptionIds()}`,
  ),
  asking('Get BRUMO topic subscription', (services) => isTrue(topics(services).getSubscriptionAsync(BRUMO_TOPIC))),
  ...[true, false].map((isSubscribed) =>
    asking(`Set BRUMO topic subscription ${isSubscribed}`, (services) =>
      isTrue(topics(services).setSubscriptionAsync(BRUMO_TOPIC, isSubscribed)),
    ),
  ),
  { text: 'Request permissions', run: requestPermissions() },
  { text: 'Location Details', run: showLocationDetails, closes: 'after' },
  asking('LORUN Application ID', ({ lorunService }) => lorunService.getLORUNApplicationId(), {
    closes: 'after',
    timeout: LONG,
  }),
  asking(
    'LORUN Refresh Monitor',
    async ({ lorunService }) =>
      `refreshRegionMonitor ${(await lorunService.refreshRegionMonitors()) ? 'succeeded' : 'failed'}`,
    { closes: 'after', timeout: 5_000 },
  ),
  {
    text: 'Ingress URL Info',
    run(_, getState) {
      const { url, query } = ingressInfoSelector(getState());
      tell(JSON.stringify({ url, ...Object.fromEntries(query) }), LONG);
    },
    closes: 'after',
  },
  // No tip is left that it could bring back.
  { text: 'Reset Geofence Ingress Tooltip' },
  asking(
    'isLocationPermissionDenied',
    async (services) =>
      `isLocationPermissionDenied => ${JSON.stringify(await permissions(services).checkLocationPermission())}`,
    { closes: 'after' },
  ),
];

function requestPermissions(): AppThunk<Promise<void>> {
  let told = '';
  const telling = (callback: string) => (answer: unknown) => {
    told += `\n  ${callback} callback() invoked!!!\n  ${JSON.stringify(answer)}\n  `;
    tell(told, LONG);
  };
  return (_, __, services) =>
    permissions(services).requestPermissions({
      onGranted: telling('onGranted'),
      onDenied: telling('onDenied'),
      onLocationGranted: telling('onLocationGranted'),
      onLocationDenied: telling('onLocationDenied'),
      onNotificationGranted: telling('onNotificationGranted'),
      onNotificationDenied: telling('onNotificationDenied'),
    });
}
