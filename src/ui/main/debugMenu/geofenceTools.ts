import type { AppServices, AppThunk } from '~/actions/thunk';
import { ingressInfoSelector } from '~/state/appState';
import { showLocationDetails } from './locationDetails';
import { LONG_TIMEOUT_MS, showMessage, type Tool } from './tool';

const BRUMO_TOPIC = 'BRUMO:personalized';

const permissions = ({ applicationContext }: AppServices) => applicationContext.getPermissionHelper();
const topics = ({ applicationContext }: AppServices) => applicationContext.getNotificationModule();

/** Shows the result of a request, even if it arrives long after the menu has closed. */
const createRequestTool = (
  text: string,
  request: (services: AppServices) => Promise<string>,
  { closeMenu = 'before', timeout }: Pick<Tool, 'closeMenu'> & { timeout?: number } = {},
): Tool => ({ text, closeMenu, run: async (_, __, services) => showMessage(await request(services), timeout) });

const response = async (result: Promise<object>) => `Got Permission response: ${JSON.stringify(await result)}`;
const formatBoolean = async (result: Promise<boolean>) => ((await result) ? 'True' : 'False');

/** Call it once for each menu: the log of permission callbacks grows while the menu is open. */
export const getGeofenceDebugMenuItems = (): readonly Tool[] => [
  createRequestTool('Check Notification Permissions', (services) =>
    response(permissions(services).checkNotificationPermission()),
  ),
  createRequestTool('Check Notification Permissions (not working well)', async (services) => {
    const { status } = await permissions(services).checkNotificationPermission();
    return `Notification Permissions ${status ? 'granted' : 'NOT granted'}`;
  }),
  createRequestTool('Request Notification Permissions', (services) =>
    response(permissions(services).requestNotificationPermission()),
  ),
  createRequestTool(
    'Request Notification Permissions (not working well)',
    (services) =>
      permissions(services)
        .requestNotificationPermission()
        .then(
          ({ status }) => `Permissions ${status ? 'Granted' : 'NOT Granted'}`,
          () => 'Failed',
        ),
    { closeMenu: 'after' },
  ),
  createRequestTool(
    'Get Notification Subscription Ids',
    async (services) => `Done: ${await topics(services).getListOfSubscriptionIds()}`,
  ),
  createRequestTool('Get BRUMO topic subscription', (services) =>
    formatBoolean(topics(services).getSubscriptionAsync(BRUMO_TOPIC)),
  ),
  ...[true, false].map((isSubscribed) =>
    createRequestTool(`Set BRUMO topic subscription ${isSubscribed}`, (services) =>
      formatBoolean(topics(services).setSubscriptionAsync(BRUMO_TOPIC, isSubscribed)),
    ),
  ),
  { text: 'Request permissions', run: requestPermissions() },
  { text: 'Location Details', run: showLocationDetails, closeMenu: 'after' },
  createRequestTool('LORUN Application ID', ({ lorunService }) => lorunService.getLORUNApplicationId(), {
    closeMenu: 'after',
    timeout: LONG_TIMEOUT_MS,
  }),
  createRequestTool(
    'LORUN Refresh Monitor',
    async ({ lorunService }) =>
      `refreshRegionMonitor ${(await lorunService.refreshRegionMonitors()) ? 'succeeded' : 'failed'}`,
    { closeMenu: 'after', timeout: 5_000 },
  ),
  {
    text: 'Ingress URL Info',
    run(_, getState) {
      const { url, query } = ingressInfoSelector(getState());
      showMessage(JSON.stringify({ url, ...Object.fromEntries(query) }), LONG_TIMEOUT_MS);
    },
    closeMenu: 'after',
  },
  // Does nothing: the tip no longer exists.
  { text: 'Reset Geofence Ingress Tooltip' },
  createRequestTool(
    'isLocationPermissionDenied',
    async (services) =>
      `isLocationPermissionDenied => ${JSON.stringify(await permissions(services).checkLocationPermission())}`,
    { closeMenu: 'after' },
  ),
];

function requestPermissions(): AppThunk<Promise<void>> {
  let log = '';
  const logCallback = (callback: string) => (result: unknown) => {
    log += `\n  ${callback} callback() invoked!!!\n  ${JSON.stringify(result)}\n  `;
    showMessage(log, LONG_TIMEOUT_MS);
  };
  return (_, __, services) =>
    permissions(services).requestPermissions({
      onGranted: logCallback('onGranted'),
      onDenied: logCallback('onDenied'),
      onLocationGranted: logCallback('onLocationGranted'),
      onLocationDenied: logCallback('onLocationDenied'),
      onNotificationGranted: logCallback('onNotificationGranted'),
      onNotificationDenied: logCallback('onNotificationDenied'),
    });
}
