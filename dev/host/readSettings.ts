import { featureStore } from '~/core/features/current';
import type { HostSettings, ModuleSettings, User } from './settings';

/** Reads settings from a URL or a script. Throws on unknown names: a typo would silently have no effect. */
export function readSettings(input: unknown): HostSettings {
  const { user, shown, connected, treatments, remoteSettings, clock, textScale, ...customHostInput } = asRecord(
    input,
    'host',
  );
  const { flags, marketplace, locale, url, position, permissions, modules, ...unknown } = customHostInput;
  const [misspelled] = Object.keys(unknown);
  if (misspelled !== undefined) throw new Error(`There is no host setting "${misspelled}"`);
  return {
    user: optional(user, 'user', asUser),
    shown: optional(shown, 'shown', asBoolean),
    connected: optional(connected, 'connected', asBoolean),
    treatments: optional(treatments, 'treatments', recordOf(asString)),
    remoteSettings: optional(remoteSettings, 'remoteSettings', recordOf(asString)),
    clock: optional(clock, 'clock', asTime),
    textScale: optional(textScale, 'textScale', asNumber),
    flags: optional(flags, 'flags', recordOf(asFlag)),
    marketplace: optional(marketplace, 'marketplace', asString),
    locale: optional(locale, 'locale', asString),
    url: optional(url, 'url', asString),
    position: optional(position, 'position', (value, name) => {
      const { latitude, longitude } = asRecord(value, name);
      return { latitude: asNumber(latitude, 'latitude'), longitude: asNumber(longitude, 'longitude') };
    }),
    permissions: optional(permissions, 'permissions', (value, name) => {
      const { location = false, notifications = false } = asRecord(value, name);
      return { location: asBoolean(location, 'location'), notifications: asBoolean(notifications, 'notifications') };
    }),
    modules: optional(modules, 'modules', asModules),
  };
}

type Reader<Value> = (value: unknown, name: string) => Value;

const optional = <Value>(value: unknown, name: string, read: Reader<Value>) =>
  value === undefined || value === null ? undefined : read(value, name);

function throwInvalid(name: string, expected: string): never {
  throw new Error(`Host setting "${name}" must be ${expected}`);
}

const asString: Reader<string> = (value, name) => (typeof value === 'string' ? value : throwInvalid(name, 'a string'));
const asNumber: Reader<number> = (value, name) => (typeof value === 'number' ? value : throwInvalid(name, 'a number'));
const asBoolean: Reader<boolean> = (value, name) =>
  typeof value === 'boolean' ? value : throwInvalid(name, 'true or false');

const asRecord: Reader<Record<string, unknown>> = (value, name) =>
  typeof value === 'object' && value !== null ? { ...value } : throwInvalid(name, 'an object');

const recordOf =
  <Value>(read: Reader<Value>): Reader<Record<string, Value>> =>
  (value, name) =>
    Object.fromEntries(Object.entries(asRecord(value, name)).map(([key, entry]) => [key, read(entry, key)]));

const asFlag: Reader<boolean> = (value, name) =>
  name in featureStore() ? asBoolean(value, name) : throwInvalid(name, 'the name of a feature flag');

const asModules: Reader<ModuleSettings> = recordOf((value, name) =>
  typeof value === 'boolean' ? value : asRecord(value, name),
);

const asTime: Reader<number | string> = (value, name) =>
  (typeof value === 'number' || typeof value === 'string') && !Number.isNaN(new Date(value).getTime())
    ? value
    : throwInvalid(name, 'a time');

/** Accepts a name or an object: `"ann"` or `{"name": "ann", "isSolvo": true}`. */
const asUser: Reader<User> = (value, label) => {
  const { name, isSolvo = false } = typeof value === 'string' ? { name: value } : asRecord(value, label);
  if (name !== 'ann' && name !== 'sam') return throwInvalid(label, '"ann" or "sam"');
  return { name, isSolvo: asBoolean(isSolvo, 'isSolvo') };
};
