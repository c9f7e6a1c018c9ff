import { expect, test } from 'vitest';
import { configureLocalizedResourceManagers } from './managers';
import type { MessageKey } from './messageKeys';
import { loadStringTables, type MessageParameters } from './messages';

const textsOf = (locale: string) => configureLocalizedResourceManagers(locale).localizationManager.getLocalizedStrings;

test.each<[string, string, MessageKey, string]>([
  ['a region says again what its language had changed', 'en_US', 'nsl_shopYourList', 'Shop your list'],
  ['a language stands where its region is silent', 'en_GB', 'nsl_shopYourList', 'Shop Your List'],
  ['a region has words of its own', 'en_GB', 'nsl_pickup', 'Pick-up'],
  ['the base stands where both are silent', 'en_GB', 'nsl_delivery', 'Delivery'],
  ['a locale without tables speaks English', 'ja_JP', 'addItem', 'Add Item'],
  ['a language alone is not a locale', 'en', 'nsl_shopYourList', 'Shop your list'],
  ['a region that is not supported reads as en_US', 'en_NG', 'nsl_shopYourList', 'Shop your list'],
  ['a hyphen makes no locale', 'en-GB', 'nsl_pickup', 'Pickup'],
  ['a name that every record inherits is no locale', 'constructor', 'nsl_pickup', 'Pickup'],
])('%s', (_, locale, key, text) => {
  expect(textsOf(locale)(key)).toBe(text);
});

test('a region outside the supported ones can be asked for itself', () => {
  expect(loadStringTables('strings', 'en_NG').nsl_shopYourList()).toBe('Shop for items on your list');
});

test.each<[string, MessageKey, MessageParameters | undefined, string]>([
  [
    'a value that looks like a gap stays as typed',
    'itemMovedToList',
    { item: '{list}', list: '$& {item}' },
    '{list} moved to $& {item}',
  ],
  [
    'numbers stand plainly',
    'selectStoresLimit',
    { count: 10000 },
    'You are only allowed to subscribe to 10000 stores at this time',
  ],
  [
    'an empty value closes its gap',
    'nsl_inStoreFeedbackCouldNotFind',
    { item: 'Milk', location: '' },
    "I couldn't find Milk.",
  ],
  ['half a message is never shown', 'itemMovedToList', { item: 'Milk' }, ''],
  ['an unknown message is empty', 'nsl_unheardOf' as MessageKey, undefined, ''],
])('%s', (_, key, parameters, text) => {
  expect(textsOf('en_US')(key, parameters)).toBe(text);
});
