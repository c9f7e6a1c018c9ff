import type { SignInPrompt } from './account';
import type { CallLog } from './calls';
import { createHostModules } from './hostModules';
import type { HostSettings } from './settings';

/** The second door: all that the core needs to run without the chain's shell, as the settings say. */
export function createOwnHost(settings: () => HostSettings, prompt: SignInPrompt, log: CallLog) {
  const { flags = {}, url = 'www.greyvale.example' } = settings();
  return {
    modules: createHostModules(settings, prompt, log),
    /** To be laid over a feature store: the answers that it derives follow. */
    features: Object.fromEntries(Object.entries(flags).map(([name, isOn]) => [name, () => isOn])),
    url,
  };
}
