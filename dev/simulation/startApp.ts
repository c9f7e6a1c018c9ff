/** Starts the app as on a phone, with the dependencies of a simulated device. */
import { setFeatureStore } from '~/core/features/current';
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import { type CoreDependencies, createCore } from '~/start/createCore';
import { reducers } from '~/start/reducers';

export type AppDependencies = Omit<CoreDependencies, 'reducer' | 'globalErrors'> & {
  readonly hostModules: NativeModuleRegistryType;
  readonly onAction?: (type: string) => void;
};

export async function startApp({ hostModules, onAction, ...device }: AppDependencies) {
  // Several apps can start in one process: remove the features of the previous one.
  setFeatureStore();
  const core = createCore({
    ...device,
    globalErrors: { getHandler: () => () => {}, setHandler() {} },
    reducer(state, action) {
      onAction?.(action.type);
      return reducers(state, action);
    },
  });
  core.applicationContext.setup(hostModules);
  const store = await core.openStore();
  return { core, store, services: core.services };
}
