import { GVMFeatures } from '~/host/features';

/** What the app around the screen decides. What is left out is as in the chain's own app. */
export type HostSettings = {
  /** Nobody, when undefined. An address that names no user means Ann. */
  user?: User | undefined;
  /** False: the app has started the screen, and does not show it yet. */
  shown?: boolean | undefined;
  connected?: boolean | undefined;
  /** Laid over what the app and the services would answer themselves. */
  treatments?: Record<string, string> | undefined;
  remoteSettings?: Record<string, string> | undefined;
  /** The device's time when the screen starts, in milliseconds or as a date text; it runs on from there. */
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
/** False takes a module away, true adds it, a record adds it with these constants and answers. */
export type ModuleSettings = Record<string, boolean | Record<string, unknown>>;
export type SettingName = keyof HostSettings;

/** The chain's shell fixes these in code. With one of them set, the page is a host of its own. */
const customHostSettings = ['flags', 'marketplace', 'locale', 'url', 'position', 'permissions', 'modules'] as const;

const chainExperiments: readonly string[] = Object.values(GVMFeatures.getTrivexList());

/** The screen must cope with a change of these while it runs; the others it reads once, so it starts anew. */
const liveSettings: readonly SettingName[] = ['user', 'connected', 'clock', 'textScale', 'position', 'permissions'];

export const needsCustomHost = (settings: HostSettings) =>
  customHostSettings.some((name) => settings[name] !== undefined) ||
  // The shell asks for its own experiment only.
  Object.keys(settings.treatments ?? {}).some((name) => !chainExperiments.includes(name));

export function changedSettings(before: HostSettings, after: HostSettings): readonly SettingName[] {
  const names = Object.keys({ ...before, ...after }) as SettingName[];
  return names.filter((name) => JSON.stringify(before[name]) !== JSON.stringify(after[name]));
}

export const needsRestart = (before: HostSettings, after: HostSettings) =>
  needsCustomHost(before) !== needsCustomHost(after) ||
  hasMembershipChanged(before.user, after.user) ||
  changedSettings(before, after).some((name) => !liveSettings.includes(name));

/** Of the same customer: whether they are a member is read at the start, and with each sign-in. */
const hasMembershipChanged = (before?: User, after?: User) =>
  before?.name === after?.name && before?.isSolvo !== after?.isSolvo;
