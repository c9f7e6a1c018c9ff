import { isPreset, presets } from './presets';
import { readSettings } from './readSettings';
import type { HostSettings } from './settings';

/** The settings stand in the page's address: a reload keeps them, as a phone would, and a link passes them on. */
export function settingsFromUrl(search: string): HostSettings {
  const text = new URLSearchParams(search).get('host');
  const chosen = text && isPreset(text) ? presets[text].settings : text && JSON.parse(text);
  return readSettings({ user: 'ann', ...chosen });
}

/** The same address with these settings. */
export function urlWithSettings(settings: HostSettings, address = location.href): string {
  const next = new URL(address);
  const { user, ...others } = settings;
  const isUsual = user?.name === 'ann' && !user.isSolvo;
  const text = JSON.stringify(isUsual ? others : { user: user ?? null, ...others });
  if (text === '{}') next.searchParams.delete('host');
  else next.searchParams.set('host', text);
  return next.href;
}
