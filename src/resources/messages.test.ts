import { expect, test } from 'vitest';
import { availableLocale } from './locales';
import { configureLocalizedResourceManagers } from './managers';
import { type MessageKey, messageKeys } from './messageKeys';
import { loadStringTables, type MessageParameters } from './messages';
import { base } from './strings/strings';

const textsOf = (locale: string) => configureLocalizedResourceManagers(locale).localizationManager.getLocalizedStrings;

test.each<[string, string, MessageKey, string]>([
  ['a region says again what its language had changed', 'en_US', 'nsl_shopYourList', 'Shop your list'],
  ['a language stands where its region is silent', 'en_GB', 'nsl_shopYourList', 'Shop Your List'],
  ['a region has words of its own', 'en_GB', 'nsl_pickup', 'Pick-up'],
  ['the base stands where both are silent', 'en_GB', 'nsl_delivery', 'Delivery'],
  ['Mexico has a word of its own', 'es_MX', 'nsl_pickup', 'Recolección'],
  ['Spain another', 'es_ES', 'nsl_pickup', 'Recogida'],
  ['Canada leaves a French word as it is', 'fr_CA', 'nsl_note_title', 'Note'],
  ['a language without a table of its own has its region alone', 'hi_IN', 'store_selector_brizo', 'Brizo'],
  ['Austria is not supported', 'de_AT', 'addItem', 'Add Item'],
  ['a language alone is not a locale', 'en', 'nsl_shopYourList', 'Shop your list'],
  ['a region that is not supported reads as en_US', 'en_NG', 'nsl_shopYourList', 'Shop your list'],
  ['a hyphen makes no locale', 'en-GB', 'nsl_pickup', 'Pickup'],
  ['a name that every record inherits is no locale', 'constructor', 'nsl_pickup', 'Pickup'],
])('%s', (_, locale, key, text) => {
  expect(textsOf(locale)(key)).toBe(text);
});

/** Each message as the locale says it, with its gaps as they are. Fails for a gap that the base text does not have. */
function allTexts(locale: string): Record<string, string> {
  const keywords = loadStringTables('strings', locale);
  const texts = messageKeys.map((key) => {
    const placeholders = base()[key].match(/\w+(?=\})/g) ?? [];
    return [key, keywords[key](Object.fromEntries(placeholders.map((name) => [name, `{${name}}`])))];
  });
  return Object.fromEntries(texts);
}

test.each([...Object.keys(availableLocale), 'en_AE', 'en_NG', 'en_ZA'])('%s has a text for every message', (locale) => {
  expect(Object.values(allTexts(locale))).not.toContain('');
});

test('en_US takes back all that English in general changes', () => {
  expect(allTexts('en_US')).toEqual(base());
});

test('locales outside the supported ones can be asked for themselves', () => {
  expect(textsOf('pt_BR')('addItem')).toBe('Add Item');
  expect(loadStringTables('strings', 'pt_BR').addItem()).toBe('Adicionar produto');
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
