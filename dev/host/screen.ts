import { AppRegistry, DeviceEventEmitter } from 'react-native';
import { appEvents } from '~/platform/appEvents';
import { showConfirmDialog } from '~/platform/confirmDialog.web';
import { provideNativeModules } from '~/platform/native.web';
import { systemTimers } from '~/platform/time';
import { wait } from '~/sdk/http/timing';
import { createSignInPrompt } from './account';
import { createCallLog } from './callLog';
import { createDevHost, currentSettings, type Effects } from './devHost';
import { setDeviceClock } from './deviceClock';
import { redirectImagesAndFrames } from './localUrls';
import { treatMouseAsFinger } from './mouse';
import { createNativeModules } from './nativeModules';
import { createNetwork } from './network';
import { mockPermissions } from './permissions';
import { needsCustomHost } from './settings';
import { setSessionCookie } from './siteSession';

/** Sets up the mock phone and host app from the settings, then starts the screen as the app would. */
export async function startScreen(root: HTMLElement): Promise<void> {
  const log = createCallLog();
  const prompt = createSignInPrompt();
  const network = createNetwork(currentSettings);
  redirectImagesAndFrames();
  makeWindowTheScreen();
  treatMouseAsFinger();
  mockPermissions(currentSettings);
  const effects: Effects = {
    user: setSessionCookie,
    connected: ({ connected = true }) => network.setConnected(connected),
    clock: ({ clock }) => setDeviceClock(clock),
    // Screen readers choose their voice by `lang`, and browsers the variants of Chinese and Japanese characters.
    locale({ locale = 'en_US' }) {
      document.documentElement.lang = locale.replace('_', '-');
    },
    textScale({ textScale = 1 }) {
      document.documentElement.style.fontSize = `${textScale * 100}%`;
      window.dispatchEvent(new Event('resize')); // re-renders everything that uses the text scale
    },
  };
  const settings = currentSettings();
  for (const effect of Object.values(effects)) effect(settings);

  let getState = (): unknown => undefined;
  window.devHost = createDevHost(log, prompt, effects, () => getState());
  // A mock of the phone's share sheet.
  navigator.share = async (content = {}) => {
    log.record('Share', 'share', [content]);
    const { title = 'Share', text: message = '' } = content;
    const isShared = await showConfirmDialog({ title, message, confirm: 'Share', cancel: 'Cancel' });
    if (!isShared) throw new DOMException('The share sheet was closed', 'AbortError');
  };

  provideNativeModules(createNativeModules(currentSettings, log));
  const [screenName] = await Promise.all([
    needsCustomHost(settings) ? registerCustomHostScreen() : registerChainScreen(),
    loadFonts(),
  ]);
  const { ApplicationContext } = await import('~/start/core');
  getState = () => {
    try {
      return ApplicationContext.getStateStore().getState();
    } catch {
      return undefined; // the core creates its state store with the first main page
    }
  };
  AppRegistry.runApplication(screenName, { rootTag: root });
  if (settings.shown !== false) void openPage(root);

  async function registerCustomHostScreen() {
    const host = await import('./registerCustomHost');
    host.registerScreen(currentSettings, prompt, log);
    return host.SCREEN_NAME;
  }
}

/** Next to the panel the phone is a frame, but browsers report the computer's screen: the phone would pass for a tablet. */
function makeWindowTheScreen() {
  Object.defineProperties(window.screen, { width: { get: () => innerWidth }, height: { get: () => innerHeight } });
}

async function registerChainScreen(): Promise<string> {
  const host = await import('~/host/entry');
  host.registerScreen();
  return host.SCREEN_NAME;
}

/** Shows the page only after `OnNavigateIn`, as apps do: new customers would see the list before the onboarding. */
async function openPage(root: HTMLElement) {
  root.style.visibility = 'hidden';
  while (DeviceEventEmitter.listenerCount('OnNavigateIn') === 0) await wait(systemTimers, 10);
  try {
    appEvents.emit('OnNavigateIn');
    await wait(systemTimers, 0); // the shell changes to the onboarding in the next task
  } finally {
    root.style.removeProperty('visibility');
  }
}

/** Wait for the fonts before the first render, because apps bundle theirs. */
const loadFonts = () => Promise.allSettled([...document.fonts].map((face) => face.load()));
