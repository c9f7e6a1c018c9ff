import { AppRegistry, DeviceEventEmitter } from 'react-native';
import { appEvents } from '~/platform/appEvents';
import { provideNativeModules } from '~/platform/native.web';
import { createSignInPrompt } from './account';
import { createCallLog } from './callLog';
import { createDevHost, currentSettings, type Effects } from './devHost';
import { setDeviceClock } from './deviceClock';
import { redirectImagesAndFrames } from './localUrls';
import { createNativeModules } from './nativeModules';
import { createNetwork } from './network';
import { mockPermissions } from './permissions';
import { needsCustomHost } from './settings';
import { setSessionCookie } from './siteSession';

/** Plays the phone and the app on it, then starts the screen as the app would. */
export async function startScreen(root: HTMLElement): Promise<void> {
  const log = createCallLog();
  const prompt = createSignInPrompt();
  const network = createNetwork(currentSettings);
  redirectImagesAndFrames();
  mockPermissions(currentSettings);
  const effects: Effects = {
    user: setSessionCookie,
    connected: ({ connected = true }) => network.setConnected(connected),
    clock: ({ clock }) => setDeviceClock(clock),
    // Screen readers choose their voice by it, and browsers the shapes of Chinese and Japanese letters.
    locale({ locale = 'en_US' }) {
      document.documentElement.lang = locale.replace('_', '-');
    },
    textScale({ textScale = 1 }) {
      document.documentElement.style.fontSize = `${textScale * 100}%`;
      window.dispatchEvent(new Event('resize')); // tells those who draw by it
    },
  };
  const settings = currentSettings();
  for (const effect of Object.values(effects)) effect(settings);

  let getState = (): unknown => undefined;
  window.devHost = createDevHost(log, prompt, effects, () => getState());
  navigator.share = async (content) => {
    log.record('Share', 'share', [content]);
  };

  provideNativeModules(createNativeModules(currentSettings, log));
  const [screenName] = await Promise.all([
    needsCustomHost(settings) ? registerCustomHostScreen() : registerChainScreen(),
    loadFonts(),
  ]);
  const { ApplicationContext } = await import('~/start/nslCoreRoot');
  getState = () => {
    try {
      return ApplicationContext.getStateStore().getState();
    } catch {
      return undefined; // no main page has been there yet
    }
  };
  AppRegistry.runApplication(screenName, { rootTag: root });
  if (settings.shown !== false) emitNavigateIn();

  async function registerCustomHostScreen() {
    const host = await import('./registerCustomHost');
    host.registerScreen(currentSettings, prompt, log);
    return host.SCREEN_NAME;
  }
}

async function registerChainScreen(): Promise<string> {
  const host = await import('~/host/entry');
  host.registerScreen();
  return host.SCREEN_NAME;
}

/** An app tells that it shows the screen when it does: by then the screen is there to hear it. */
function emitNavigateIn() {
  if (DeviceEventEmitter.listenerCount('OnNavigateIn') > 0) appEvents.emit('OnNavigateIn');
  else setTimeout(emitNavigateIn, 10);
}

/** An app has its fonts before it shows a page. */
const loadFonts = () => Promise.allSettled([...document.fonts].map((face) => face.load()));
