/** Asks for what stores near by need: where the customer is, and leave to tell them when a store is near. */
import type { ApplicationContext } from '~/core/context/applicationContext';

/** The topic of the personal notifications that stores near by bring. */
export const PERSONALIZED_SUBSCRIPTION_ID = 'BRUMO:personalized';

type Dependencies = {
  readonly applicationContext: Pick<ApplicationContext, 'getPermissionHelper' | 'getNotificationModule'>;
  readonly os: string;
};
type PermissionCallbacks = { onGranted(): void; onDenied(): void };

/** Completes when the customer has been asked. Fails without a word where the host has no notifications to offer. */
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
      // An iPhone forgets its topics while notifications are off.
      const wanted = os === 'android' ? [PERSONALIZED_SUBSCRIPTION_ID] : before.status ? [] : topics;
      if (wanted.length > 0) permissions.subscribeListOfIds({ listOfIds: wanted }).catch(() => undefined);
    },
  });
}
