import { GVMFeatures } from '~/host/features';
import type { SignInPrompt } from './account';
import type { CallLog } from './callLog';
import { createHostModules } from './hostModules';
import { createPages } from './pages';
import type { HostSettings } from './settings';

/** Builds modules, features and URL from the settings, for a host that runs the core without the chain's shell. */
export function createCustomHost(settings: () => HostSettings, prompt: SignInPrompt, log: CallLog) {
  const { flags = {}, treatments = {}, url = 'www.greyvale.example' } = settings();
  // The core only reads treatments of listed experiments. Listed twice, one would count as unknown to the host.
  const experiments = new Set([...Object.values(GVMFeatures.getTrivexList()), ...Object.keys(treatments)]);
  const flagOverrides = Object.entries(flags).map(([name, isOn]) => [name, () => isOn]);
  const pages = createPages();
  return {
    modules: createHostModules(settings, prompt, log, pages),
    pages,
    /** Features without a setting behave as in the chain's app. */
    features: {
      ...GVMFeatures,
      getTrivexList: () => Object.fromEntries([...experiments].map((name) => [name, name])),
      ...Object.fromEntries(flagOverrides),
    },
    url,
  };
}
