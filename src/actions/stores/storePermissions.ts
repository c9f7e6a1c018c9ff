/** Asks for the permissions that notifications near stores need: location and notifications. */
import type { ApplicationContext } from '~/core/context/applicationContext';

/** Topic of the personalized notifications near stores. */
export const PERSONALIZED_SUBSCRIPTION_ID = 'BRUMO:personalized';

type Dependencies = {
  readonly applicationContext: Pick<ApplicationContext, 'getPermissionHelper' | 'getNotificationModule'>;
  readonly os: string;
};
type PermissionCallbacks = { onGranted(): void; onDenied(): void };

/** Resolves after the customer has responded. Rejects, without a callback, if the host has no notification module. */
export async function requestStorePermissions(
  { applicationContext, os }: Dependencies,
  callbacks: PermissionCallbacks,
) {
  const permissions = applicationContext.getPermissionHelper();
  const before = await permissions.checkNotificationPermission();
  const topics = await applicationContext.getNotificationModule().getListOfSubscriptionIds();
  await permissions.requestPermissions({
    ...callbacks,
    onNotificationGranted() {
      // iOS drops topic subscriptions while notifications are off, so restore them.
      const wanted = os === 'android' ? [PERSONALIZED_SUBSCRIPTION_ID] : before.status ? [] : topics;
      if (wanted.length > 0) permissions.subscribeListOfIds({ listOfIds: wanted }).catch(() => undefined);
    },
  });
}
