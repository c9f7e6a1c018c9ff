import type { VIROModule } from '~/actions/thunk';
import type { AppModules } from '~/platform/appModules';

const ANDROID_MAPPING = 'NorraShopping';

type Dependencies = {
  readonly os: string;
  getNative(): AppModules['VIRONativeModule'];
};

/** Rejects if the host has no such module, or an older one. */
export function createVIROModule({ os, getNative }: Dependencies): VIROModule {
  async function open() {
    const native = getNative();
    if (!native) throw new Error('The host has no module for the people who use its accounts');
    return { native, account: await native.getActiveAccount() };
  }
  return {
    async getActorWithActiveAccount() {
      const { native, account } = await open();
      return os === 'android'
        ? native.getActorForMapping?.(account, ANDROID_MAPPING)
        : native.getCurrentActorForAccount?.(account);
    },
    async setActorWithActiveAccount(personId) {
      const { native, account } = await open();
      return os === 'android'
        ? native.setActorMapping?.(account, personId, ANDROID_MAPPING)
        : native.setCurrentActor?.(personId, account);
    },
  };
}
