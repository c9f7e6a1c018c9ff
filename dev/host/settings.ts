import { GVMFeatures } from '~/host/features';

/** Everything that the host app decides. Settings that are left out behave as in the chain's app. */
export type HostSettings = {
  /** `undefined`: signed out. A URL without `user` signs in Ann. */
  user?: User | undefined;
  /** `false`: the app has started the screen, but doesn't show it yet. */
  shown?: boolean | undefined;
  connected?: boolean | undefined;
  /** Replace single values. The app and the services decide on all others. */
  treatments?: Record<string, string> | undefined;
  remoteSettings?: Record<string, string> | undefined;
  /** The device's time at the start, in milliseconds or as a date string. It keeps running from there. */
  clock?: number | string | undefined;
  textScale?: number | undefined;

  flags?: Record<string, boolean> | undefined;
  marketplace?: string | undefined;
  locale?: string | undefined;
  url?: string | undefined;
  position?: Position | undefined;
  permissions?: { location: boolean; notifications: boolean } | undefined;
  modules?: ModuleSettings | undefined;
};

export type User = { name: 'ann' | 'sam'; isSolvo: boolean };
export type Position = { latitude: number; longitude: number };
/** `false` removes a module, `true` adds it, and an object adds it with these constants and results. */
export type ModuleSettings = Record<string, boolean | Record<string, unknown>>;
export type SettingName = keyof HostSettings;

/** The chain's shell fixes these in code, so setting one of them starts the custom host instead. */
const customHostSettings = ['flags', 'marketplace', 'locale', 'url', 'position', 'permissions', 'modules'] as const;

const chainExperiments: readonly string[] = Object.values(GVMFeatures.getTrivexList());

/** Can change while the screen runs. The others are read only at the start, so changing them reloads the page. */
const liveSettings: readonly SettingName[] = ['user', 'connected', 'clock', 'textScale', 'position', 'permissions'];

/** Only with these does the host offer the modules for location and notifications, which it chooses at the start. */
const settingsWithModules = ['position', 'permissions'] as const;

export const needsCustomHost = (settings: HostSettings) =>
  customHostSettings.some((name) => settings[name] !== undefined) ||
  // The chain's shell only asks for its own experiment.
  Object.keys(settings.treatments ?? {}).some((name) => !chainExperiments.includes(name));

export function changedSettings(before: HostSettings, after: HostSettings): readonly SettingName[] {
  const names = Object.keys({ ...before, ...after }) as SettingName[];
  return names.filter((name) => JSON.stringify(before[name]) !== JSON.stringify(after[name]));
}

export const needsRestart = (before: HostSettings, after: HostSettings) =>
  settingsWithModules.some((name) => (before[name] === undefined) !== (after[name] === undefined)) ||
  hasMembershipChanged(before.user, after.user) ||
  changedSettings(before, after).some((name) => !liveSettings.includes(name));

/** Whether the same customer has joined or left the membership, which is only read at the start and at a sign-in. */
const hasMembershipChanged = (before?: User, after?: User) =>
  before?.name === after?.name && before?.isSolvo !== after?.isSolvo;
