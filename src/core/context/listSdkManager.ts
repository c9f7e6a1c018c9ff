/*
 * Keeps the list SDK from its creation on, and reports a failure while it is being set up as one
 * error with the original as its cause.
 */
import type { Device } from '~/platform/interfaces';
import type { ListSdk } from '~/sdk/facade/listSdk';
import type { HostModules } from './hostModules';
import type { SessionManager } from './sessionManager';

/** Creates the list SDK and passes it the host modules and session data. */
export class ListSdkManager {
  private listSdk: ListSdk | undefined;

  constructor(
    private readonly create: () => ListSdk,
    private readonly modules: HostModules,
    private readonly session: Pick<SessionManager, 'getSessionInfo'>,
    private readonly device: Pick<Device, 'window'>,
  ) {}

  initListSdk(): void {
    const listSdk = this.create();
    // Stored before the setup, so `getListSdk` returns the instance even if a module is missing.
    this.listSdk = listSdk;
    try {
      // Bound because `getModule` reads its modules through `this`.
      const module = this.modules.getModule.bind(this.modules);
      listSdk.setupModules(
        module('APP_INFO'),
        module('AUTH'),
        module('ENVIRONMENT'),
        module('LOCALIZATION'),
        module('METRIC_LOGGER'),
      );
      const { width, height } = this.device.window();
      listSdk.setupSession({ screenHeight: height, screenWidth: width, ...this.session.getSessionInfo() });
    } catch (cause) {
      throw new Error(`Unable to initialize ListSdk for ApplicationContext. ${cause}`, { cause });
    }
  }

  /**
   * An arrow function, because the application context passes it on without its instance.
   */
  getListSdk = (): ListSdk => {
    if (!this.listSdk) throw new ReferenceError('ListSDK is not initialized');
    return this.listSdk;
  };
}
