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

/** For those who only ask. Ask at the time of use: the host may put in another module at any time. */
export type HostModules = Pick<NativeModuleManager, 'getModule'>;

/** Holds what the host lends to the screen, by type. */
export class NativeModuleManager {
  private readonly modules: NativeModuleRegistryType = {};

  /** A missing module is kept as missing. */
  setModule<Type extends ModuleType>({ type, module }: { type: Type; module: NativeModuleRegistryType[Type] }): void {
    this.modules[type] = module;
  }

  /** Fails where the host has no such module; start-up learns by that where treatments come from. */
  getModule<Type extends ModuleType>(type: Type): HostModule<Type> {
    const module = this.modules[type];
    if (!module) throw new Error(`The host has no ${type} module`);
    return module;
  }
}
