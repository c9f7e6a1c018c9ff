import { expect, test } from 'vitest';
import type { HostModules } from '~/core/context/hostModules';
import { createPermissionHelper } from '~/core/context/permissionHelper';
import { requestStorePermissions } from './storePermissions';

/** A customer who allows whatever they are asked for. */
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
])('%s, notifications allowed before: %s', async (os, mayNotifyAlready, topics) => {
  const { applicationContext, subscribed, mayNotify } = createMockHost(mayNotifyAlready);
  // The page of stores, which opens now, asks what is allowed, and asks once.
  let wasAsked = false;
  const onGranted = () => {
    wasAsked = mayNotify();
  };
  await requestStorePermissions({ applicationContext, os }, { onGranted, onDenied: expect.fail });
  expect(wasAsked).toBe(true);
  expect(subscribed).toEqual(topics);
});
