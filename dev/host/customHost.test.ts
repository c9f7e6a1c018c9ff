import { expect, test } from 'vitest';
import { GVMFeatures } from '~/host/features';
import { createSignInPrompt } from './account';
import { createCallLog } from './callLog';
import { createCustomHost } from './customHost';
import { readSettings } from './readSettings';

function openHost(input: Record<string, unknown>) {
  const settings = () => readSettings(input);
  const prompt = createSignInPrompt();
  const log = createCallLog();
  return { ...createCustomHost(settings, prompt, log), prompt, log };
}

test('offers the module types of the chain, plus those that the settings ask for', () => {
  const usual = Object.keys(openHost({}).modules).sort();
  expect(usual).toEqual([
    ...['APP_INFO', 'APP_NAV', 'AUTH', 'ENVIRONMENT', 'FEATURE_ACCESS', 'LOCALIZATION', 'METRIC_LOGGER'],
    ...['TRIVEX', 'VIEW_EVENTS'],
  ]);
  const { modules } = openHost({
    position: { latitude: 47, longitude: -122 },
    modules: { FEATURE_ACCESS: false, EVENT_DISPATCHER: true },
  });
  expect(modules.FEATURE_ACCESS).toBeUndefined();
  expect(modules.EVENT_DISPATCHER).toBeDefined();
  expect(modules.LOCATION).toBeDefined();
  expect(() => openHost({ modules: { LOCATIONS: true } })).toThrow('There is no host module "LOCATIONS"');
});

test('settings replace constants and results of a module', async () => {
  const { APP_INFO, ENVIRONMENT } = openHost({
    modules: {
      APP_INFO: { APP_NAME: 'Bazro' },
      ENVIRONMENT: { isMobileBetaBuild: true, getDeploymentStageAsync: 'Gamma' },
    },
  }).modules;
  expect(APP_INFO?.APP_NAME).toBe('Bazro');
  expect(ENVIRONMENT?.isMobileBetaBuild()).toBe(true);
  await expect(ENVIRONMENT?.getDeploymentStageAsync()).resolves.toBe('Gamma');
});

test("lists each experiment once, even if the settings name the chain's own", () => {
  const experiments = [...Object.values(GVMFeatures.getTrivexList()), 'OTHER_EXPERIMENT'];
  const { features } = openHost({ treatments: Object.fromEntries(experiments.map((name) => [name, 'T1'])) });
  expect(Object.values(features.getTrivexList())).toEqual(experiments);
});

test('the sign-in prompt stays open until the customer has responded, and is logged', async () => {
  const { modules, prompt, log } = openHost({});
  let isClosed = false;
  const prompted = modules.AUTH?.promptSignInAsync().then(() => {
    isClosed = true;
  });
  await Promise.resolve();
  expect(isClosed).toBe(false);
  prompt.close();
  await prompted;
  expect(log.calls('AUTH')).toMatchObject([{ operation: 'promptSignInAsync', args: [] }]);
});
