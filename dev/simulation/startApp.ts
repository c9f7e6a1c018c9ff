/** Starts the app as on a phone, with the dependencies of a simulated device. */
import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';
import { type CoreDependencies, createCore } from '~/start/createCore';
import { reducers } from '~/start/reducers';

export type AppDependencies = Omit<CoreDependencies, 'reducer' | 'globalErrors'> & {
  readonly hostModules: NativeModuleRegistryType;
  readonly onAction?: (type: string) => void;
};

export async function startApp({ hostModules, onAction, ...device }: AppDependencies) {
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
