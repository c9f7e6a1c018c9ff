import { expect, test, vi } from 'vitest';
import { onAddItemKeyword } from '~/actions/items/addItems';
import { createLorunService } from '~/actions/stores/lorunService';
import { addItem } from '../../../dev/services/lists/items';
import { ANNS_LIST } from '../../../dev/services/testClients';
import { VirtualTime } from '../../../dev/simulation/virtualTime';
import { openPage } from '../../../dev/testing/mainPage';
import { createTestApp, type TestApp } from '../../../dev/testing/testApp';

const never = () => new Promise<never>(() => {});

const interruptStage = ({ core }: TestApp) =>
  vi.spyOn(core.applicationContext.getEnvironmentModule(), 'getDeploymentStageAsync').mockImplementationOnce(never);

test.each<[string, (app: TestApp) => unknown]>([
  [
    'the access token',
    ({ core }) =>
      vi.spyOn(core.applicationContext.getAuthModule(), 'getAccessTokenAsync').mockImplementationOnce(never),
  ],
  ['the stage', interruptStage],
])('reads the list and sends changes again after the host has failed to return %s', async (_, interrupt) => {
  const app = await createTestApp({ isOpen: false, items: ['Milk'] });
  const { [ANNS_LIST]: list = expect.fail() } = app.world.lists;
  const names = () => Object.values(list.items).map(({ name }) => name);
  openPage(app);
  await app.time.pass(5_000);

  interrupt(app);
  void app.store.dispatch(onAddItemKeyword('Tea', ANNS_LIST));
  await app.time.pass(60_000);
  expect(names()).toEqual(['Milk', 'Tea']);

  // The next request is a read of the poller.
  interrupt(app);
  await app.time.pass(10_000);
  addItem({ now: app.time.now, newId: () => 'oats' }, list, { name: 'Oats', itemType: 'KEYWORD' });
  await app.time.pass(60_000);
  expect(app.rows()).toEqual(names());
});

test('reads the grocery brands again after the host has failed to return the stage', async () => {
  const app = await createTestApp();
  const readBrands = () => app.do((_, __, { listApi }) => listApi.getShoppingMetadata());
  interruptStage(app);
  await expect(readBrands()).rejects.toThrow('NetworkFailure');
  await readBrands();
  expect(app.sent('get-shopping-metadata')).toHaveLength(1);
});

test.each([
  ['v1', false],
  ['v2', true],
])('shows and sends a change without the details that the host never returns, %s', async (_, isV2) => {
  const app = await createTestApp({ flags: { isListSdkV2Enabled: isV2, isProfilePickerRetiredSelector: true } });
  vi.spyOn(app.services.viroModule, 'getActorWithActiveAccount').mockImplementation(never);
  const localization = app.services.modules.getLocalizationModuleService();
  if (isV2) vi.spyOn(localization, 'getMarketplaceInfoAsync').mockImplementationOnce(never);
  void app.store.dispatch(onAddItemKeyword('Tea', ANNS_LIST));
  await app.time.pass(5_000);
  expect(app.rows()).toEqual(['Tea']);
  expect(app.writes()).toHaveLength(1);
});

test('reads in the store go without the id of the region monitoring if the host never returns it', async () => {
  const time = new VirtualTime();
  const getLORUNApplicationId = vi.fn(async () => 'lorun-1').mockImplementationOnce(never);
  const { timers } = time.createTimers();
  const lorun = createLorunService({ os: 'ios', timers, getLorun: () => ({ getLORUNApplicationId }) as never });
  const first = lorun.getLORUNApplicationId();
  await time.pass(5_000);
  expect([await first, await lorun.getLORUNApplicationId()]).toEqual(['', 'lorun-1']);
});
