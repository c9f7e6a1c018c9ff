import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';

const types = {
  APP_INFO: true,
  APP_NAV: true,
  AUTH: true,
  ENVIRONMENT: true,
  EVENT_DISPATCHER: true,
  FEATURE_ACCESS: true,
  LOCALIZATION: true,
  LOCATION: true,
  METRIC_LOGGER: true,
  NOTIFICATION: true,
  VIEW_EVENTS: true,
  TRIVEX: true,
  CLM_SUBNAV: true,
  J4_STORE_SELECTOR: true,
  LOCAL_STORAGE: true,
} as const satisfies Record<keyof NativeModuleRegistryType, true>;

export type ModuleType = keyof typeof types;
export const moduleTypes = Object.keys(types) as readonly ModuleType[];
export type HostModule<Type extends ModuleType> = NonNullable<NativeModuleRegistryType[Type]>;

/** Read-only access. Don't keep a module: the host can replace it at any time. */
export type HostModules = Pick<NativeModuleManager, 'getModule'>;

/** The modules that the host provides, by type. */
export class NativeModuleManager {
  private readonly modules: NativeModuleRegistryType = {};

  /** Pass `undefined` for a module that the host doesn't have. */
  setModule<Type extends ModuleType>({ type, module }: { type: Type; module: NativeModuleRegistryType[Type] }): void {
    this.modules[type] = module;
  }

  /** Throws if the host has no such module. Start-up relies on that to choose the source of treatments. */
  getModule<Type extends ModuleType>(type: Type): HostModule<Type> {
    const module = this.modules[type];
    if (!module) throw new Error(`The host has no ${type} module`);
    return module;
  }
}
