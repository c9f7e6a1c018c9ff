import { expect, test } from 'vitest';
import { readSettings } from './readSettings';
import { needsRestart } from './settings';

test('a customer may be given by name alone, and null leaves a setting to the app', () => {
  expect(readSettings({ user: 'ann', locale: null })).toEqual({ user: { name: 'ann', isSolvo: false } });
});

test.each([
  [{ locales: 'de_DE' }, 'There is no host setting "locales"'],
  [{ flags: { isShareEnabled: 'yes' } }, 'Host setting "isShareEnabled" must be true or false'],
  [{ flags: { isSharedEnabled: true } }, 'Host setting "isSharedEnabled" must be the name of a feature'],
  [{ user: 'eve' }, 'Host setting "user" must be "ann" or "sam"'],
  [{ position: { latitude: 47 } }, 'Host setting "longitude" must be a number'],
])('a setting that would have no effect is refused: %j', (settings, reason) => {
  expect(() => readSettings(settings)).toThrow(reason);
});

test.each([
  ['a running screen hears of a sign-in', {}, { user: 'ann' }, false],
  ['what is read at the start needs a new one', {}, { remoteSettings: { isJ4Eligible: 'true' } }, true],
  ['so does a customer who becomes a member', { user: 'ann' }, { user: { name: 'ann', isSolvo: true } }, true],
  ['so does the change to a host of our own', {}, { position: { latitude: 1, longitude: 1 } }, true],
  ['in which the device may move', { locale: 'en_GB' }, { position: { latitude: 1, longitude: 1 } }, false],
])('%s', (_, before, changes, restarts) => {
  expect(needsRestart(readSettings(before), readSettings({ ...before, ...changes }))).toBe(restarts);
});
