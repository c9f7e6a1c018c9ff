import type { NativeModuleRegistryType } from '~/sdk/model/hostModules';

export type ModuleType = keyof NativeModuleRegistryType;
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
