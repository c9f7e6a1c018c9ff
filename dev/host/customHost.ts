import { GVMFeatures } from '~/host/features';
import type { SignInPrompt } from './account';
import type { CallLog } from './callLog';
import { createHostModules } from './hostModules';
import { createPages } from './pages';
import type { HostSettings } from './settings';

/** The second door: all that the core needs to run without the chain's shell, as the settings say. */
export function createCustomHost(settings: () => HostSettings, prompt: SignInPrompt, log: CallLog) {
  const { flags = {}, treatments = {}, url = 'www.greyvale.example' } = settings();
  const experiments = Object.fromEntries(Object.keys(treatments).map((name) => [name, name]));
  const chosen = Object.entries(flags).map(([name, isOn]) => [name, () => isOn]);
  const pages = createPages();
  return {
    modules: createHostModules(settings, prompt, log, pages),
    pages,
    /** What is not chosen is as in the chain's own app. */
    features: {
      ...GVMFeatures,
      // A treatment counts only where the app asks for its experiment.
      getTrivexList: () => ({ ...GVMFeatures.getTrivexList(), ...experiments }),
      ...Object.fromEntries(chosen),
    },
    url,
  };
}
