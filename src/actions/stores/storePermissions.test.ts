import { expect, test } from 'vitest';
import type { HostModules } from '~/core/context/hostModules';
import { createPermissionHelper } from '~/core/context/permissionHelper';
import { requestStorePermissions } from './storePermissions';

/** Mocks a customer who grants all permissions. */
function createMockHost(mayNotifyAlready: boolean) {
  const subscribed: string[] = [];
  const modules = {
    requestLocationPermission: ({ onGranted }: { onGranted(): void }) => onGranted(),
    getListOfSubscriptionIds: async () => ['offers'],
    setSubscriptionAsync: async (topic: string) => subscribed.push(topic),
  };
  let mayNotify = mayNotifyAlready;
  const helper = createPermissionHelper({ getModule: () => modules } as unknown as HostModules, {
    check: async () => mayNotify,
    async request() {
      mayNotify = true;
      return mayNotify;
    },
  });
  const applicationContext = { getPermissionHelper: () => helper, getNotificationModule: () => modules as never };
  return { applicationContext, subscribed, mayNotify: () => mayNotify };
}

test.each([
  ['android', true, ['BRUMO:personalized']],
  ['ios', false, ['offers']],
  ['ios', true, []],
])('subscribes to the right topics on %s (notifications allowed before: %s)', async (os, mayNotifyAlready, topics) => {
  const { applicationContext, subscribed, mayNotify } = createMockHost(mayNotifyAlready);
  // The page of stores, which opens now, checks the permissions only once.
  let mayNotifyWhenOpened = false;
  const onGranted = () => {
    mayNotifyWhenOpened = mayNotify();
  };
  await requestStorePermissions({ applicationContext, os }, { onGranted, onDenied: expect.fail });
  expect(mayNotifyWhenOpened).toBe(true);
  expect(subscribed).toEqual(topics);
});
