import { appEvents } from '~/platform/appEvents';
import type { SignInPrompt } from './account';
import type { Call, CallLog } from './callLog';
import { readSettings } from './readSettings';
import { changedSettings, type HostSettings, needsRestart, type SettingName } from './settings';
import { settingsFromUrl, urlWithSettings } from './settingsUrl';

/** Controls the mock host at runtime, for tests, the panel and the browser's console. */
export type DevHost = {
  /** Changes settings. `null` removes one: the chain's app then decides. Some changes reload the page. */
  set(changes: Readonly<Record<string, unknown>>): void;
  emit(name: string, payload?: unknown): void;
  state(): unknown;
  calls(module?: string): readonly Call[];
};

declare global {
  interface Window {
    devHost: DevHost;
  }
}

export const currentSettings = () => settingsFromUrl(location.search);

export type Effects = Partial<Record<SettingName, (settings: HostSettings) => void>>;

export function createDevHost(log: CallLog, prompt: SignInPrompt, effects: Effects, getState: () => unknown): DevHost {
  function set(changes: Readonly<Record<string, unknown>>) {
    const before = currentSettings();
    const after = readSettings({ ...before, ...changes });
    history.replaceState(null, '', urlWithSettings(after));
    // Updates the panel around this page. In a frame of another site, `frameElement` is `null`.
    window.frameElement?.dispatchEvent(new Event('hostsettings', { bubbles: true }));
    if (needsRestart(before, after)) return location.reload();
    for (const name of changedSettings(before, after)) effects[name]?.(after);
    emitSignInChange(before.user?.name, after.user?.name);
    if ('user' in changes) prompt.close();
  }
  return {
    set,
    emit(name, payload) {
      // Change the account, too: an app never reports a sign-in while its account module says the opposite.
      const isSignedIn = currentSettings().user !== undefined;
      if (name === 'UserSignedIn' && !isSignedIn) set({ user: 'ann' });
      else if (name === 'UserSignedOut' && isSignedIn) set({ user: null });
      else appEvents.emit(name, payload);
    },
    state: getState,
    calls: log.calls,
  };
}

function emitSignInChange(before: string | undefined, after: string | undefined) {
  if (before === after) return;
  if (before) appEvents.emit('UserSignedOut');
  if (after) appEvents.emit('UserSignedIn');
}
