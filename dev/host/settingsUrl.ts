import { isPreset, presets } from './presets';
import { readSettings } from './readSettings';
import type { HostSettings } from './settings';

/** Reads the settings from the page's URL. They are kept there, so that reloads and copied links keep them. */
export function settingsFromUrl(search: string): HostSettings {
  const value = new URLSearchParams(search).get('host');
  const settings = value && isPreset(value) ? presets[value].settings : value && JSON.parse(value);
  return readSettings({ user: 'ann', ...settings });
}

/** Returns the URL with these settings in place of its own. Leaves out the default customer. */
export function urlWithSettings(settings: HostSettings, address = location.href): string {
  const next = new URL(address);
  const { user, ...others } = settings;
  const isDefaultUser = user?.name === 'ann' && !user.isSolvo;
  const value = JSON.stringify(isDefaultUser ? others : { user: user ?? null, ...others });
  if (value === '{}') next.searchParams.delete('host');
  else next.searchParams.set('host', value);
  return next.href;
}
