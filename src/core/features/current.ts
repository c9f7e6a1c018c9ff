import { createAppBuildHelper } from '~/core/context/appBuildHelper';
import { type HostModules, NativeModuleManager } from '~/core/context/hostModules';
import { createLocalizationHelper } from '~/core/context/localizationHelper';
import type { Device } from '~/platform/interfaces';
import { type AbstractFeatureStore, createFeatureStore } from './featureStore';
import { createVersionGates } from './versionGates';

/** Creates a feature store with the defaults for this marketplace and version. */
export function createBaseFeatureStore(
  modules: HostModules,
  platform: Pick<Device, 'os' | 'apiLevel'>,
  isBeta?: boolean,
  stageName?: string,
): AbstractFeatureStore {
  const build = createAppBuildHelper(modules);
  const { isMobileBetaBuild } = build;
  const localization = createLocalizationHelper(modules);
  const gates = createVersionGates(modules, platform, build);
  return createFeatureStore({ localization, gates, isMobileBetaBuild }, isBeta, stageName);
}

/** Selectors that depend on marketplace or version throw until the host has set up. */
const createStoreWithoutHost = () => createBaseFeatureStore(new NativeModuleManager(), { os: '' });

// Shared by the whole process: selectors receive only the state.
let current = createStoreWithoutHost();

/** The current feature store. Call it each time, instead of keeping the result: the host can replace it. */
export const featureStore = (): AbstractFeatureStore => current;

/** Call it without a store to return to the defaults after a test. */
export function setFeatureStore(store: AbstractFeatureStore = createStoreWithoutHost()): void {
  current = store;
}
