import { expect, test } from 'vitest';
import { readSettings } from './readSettings';
import { needsRestart } from './settings';

test('accepts a customer by name alone, and drops settings that are null', () => {
  expect(readSettings({ user: 'ann', locale: null })).toEqual({ user: { name: 'ann', isSolvo: false } });
});

test.each([
  [{ locales: 'de_DE' }, 'There is no host setting "locales"'],
  [{ flags: { isShareEnabled: 'yes' } }, 'Host setting "isShareEnabled" must be true or false'],
  [{ flags: { isSharedEnabled: true } }, 'Host setting "isSharedEnabled" must be the name of a feature'],
  [{ user: 'eve' }, 'Host setting "user" must be "ann" or "sam"'],
  [{ position: { latitude: 47 } }, 'Host setting "longitude" must be a number'],
])('rejects a setting that would have no effect: %j', (settings, message) => {
  expect(() => readSettings(settings)).toThrow(message);
});

test.each([
  ['a sign-in applies at once', {}, { user: 'ann' }, false],
  ['remote settings, which are read once, need a reload', {}, { remoteSettings: { isJ4Eligible: 'true' } }, true],
  ['a change of the membership needs a reload', { user: 'ann' }, { user: { name: 'ann', isSolvo: true } }, true],
  [
    "a change from the chain's shell to the custom host needs a reload",
    {},
    { position: { latitude: 1, longitude: 1 } },
    true,
  ],
  [
    'another position applies at once',
    { position: { latitude: 1, longitude: 1 } },
    { position: { latitude: 2, longitude: 2 } },
    false,
  ],
  [
    'the first position, which adds a host module, needs a reload',
    { locale: 'en_GB' },
    { position: { latitude: 1, longitude: 1 } },
    true,
  ],
])('%s', (_, before, changes, restarts) => {
  expect(needsRestart(readSettings(before), readSettings({ ...before, ...changes }))).toBe(restarts);
});
