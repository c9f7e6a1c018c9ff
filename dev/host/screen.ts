import { AppRegistry } from 'react-native';
import { provideNativeModules } from '~/platform/native.web';
import { createSignInPrompt } from './account';
import { createCallLog } from './calls';
import { createDevHost, currentSettings, type Effects } from './devHost';
import { setDeviceClock } from './deviceClock';
import { createNativeModules } from './nativeModules';
import { createNetwork } from './network';

/** Plays the phone and the app on it, then starts the screen as the app would. */
export async function startScreen(root: HTMLElement): Promise<void> {
  const log = createCallLog();
  const network = createNetwork(currentSettings);
  const effects: Effects = {
    connected: ({ connected = true }) => network.setConnected(connected),
    clock: ({ clock }) => setDeviceClock(clock),
    textScale({ textScale = 1 }) {
      document.documentElement.style.fontSize = `${textScale * 100}%`;
      window.dispatchEvent(new Event('resize')); // tells those who draw by it
    },
  };
  const settings = currentSettings();
  for (const effect of Object.values(effects)) effect(settings);

  window.devHost = createDevHost(log, createSignInPrompt(), effects);
  navigator.share = async (content) => {
    log.note('Share', 'share', [content]);
  };

  provideNativeModules(createNativeModules(currentSettings, log));
  const [{ registerScreen, SCREEN_NAME }] = await Promise.all([import('~/host/entry'), loadFonts()]);
  registerScreen();
  AppRegistry.runApplication(SCREEN_NAME, { rootTag: root });
}

/** An app has its fonts before it shows a page. */
const loadFonts = () => Promise.allSettled([...document.fonts].map((face) => face.load()));
