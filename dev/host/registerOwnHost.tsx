import { AppRegistry } from 'react-native';
import { SafeArea } from '~/host/pages/SafeArea';
import { setupNSLCore } from '~/host/setupCore';
import { InsetsProvider } from '~/platform/insets';
import { ApplicationContext, NSLCoreRoot } from '~/start/nslCoreRoot';
import type { SignInPrompt } from './account';
import type { CallLog } from './calls';
import { createOwnHost } from './ownHost';
import type { HostSettings } from './settings';

export const SCREEN_NAME = 'OwnHost';

/** An app that shows the core as it is, without pages of its own around it. */
export function registerScreen(settings: () => HostSettings, prompt: SignInPrompt, log: CallLog): void {
  const { modules, features, url } = createOwnHost(settings, prompt, log);
  setupNSLCore(ApplicationContext, modules, features);
  const { MainPage } = NSLCoreRoot;
  const page = (
    <InsetsProvider>
      <SafeArea>
        <MainPage url={url} isLoadApp />
      </SafeArea>
    </InsetsProvider>
  );
  const showPage = () => page;
  AppRegistry.registerComponent(SCREEN_NAME, () => showPage);
}
