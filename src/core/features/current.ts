import { createAppBuildHelper } from '~/core/context/appBuildHelper';
import { type HostModules, NativeModuleManager } from '~/core/context/hostModules';
import { createLocalizationHelper } from '~/core/context/localizationHelper';
import type { Device } from '~/platform/interfaces';
import { type AbstractFeatureStore, createFeatureStore } from './featureStore';
import { createVersionGates } from './versionGates';

/** A store with the answers that hold until a host says otherwise. */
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

/** Before any host has come, nothing is known of marketplace and version: what depends on them fails. */
const createStoreWithoutHost = () => createBaseFeatureStore(new NativeModuleManager(), { os: '' });

// Shared by the whole process: selectors have nothing but the state.
let current = createStoreWithoutHost();

/** The feature store in force. Ask each time; never keep it. */
export const featureStore = (): AbstractFeatureStore => current;

/** Tests put their own in, and take it out again by calling this without one. */
export function setFeatureStore(store: AbstractFeatureStore = createStoreWithoutHost()): void {
  current = store;
}
