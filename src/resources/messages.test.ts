import { expect, test } from 'vitest';
import { availableLocale } from './locales';
import { configureLocalizedResourceManagers } from './managers';
import { type MessageKey, messageKeys } from './messageKeys';
import { loadStringTables, type MessageParameters } from './messages';
import { base } from './strings/strings';

const textsOf = (locale: string) => configureLocalizedResourceManagers(locale).localizationManager.getLocalizedStrings;

test.each<[string, string, MessageKey, string]>([
  ['en_US restores a message that English in general changes', 'en_US', 'nsl_shopYourList', 'Shop your list'],
  ['falls back from the region to the language', 'en_GB', 'nsl_shopYourList', 'Shop Your List'],
  ['prefers the message of the region', 'en_GB', 'nsl_pickup', 'Pick-up'],
  ['falls back to the base table', 'en_GB', 'nsl_delivery', 'Delivery'],
  ['prefers the message of Mexico', 'es_MX', 'nsl_pickup', 'Recolección'],
  ['prefers the message of Spain', 'es_ES', 'nsl_pickup', 'Recogida'],
  ['French in Canada keeps the word of the base table', 'fr_CA', 'nsl_note_title', 'Note'],
  ['a region needs no table for its language', 'hi_IN', 'store_selector_brizo', 'Brizo'],
  ['an unsupported region of a supported language shows English', 'de_AT', 'addItem', 'Add Item'],
  ['a language without a region shows en_US', 'en', 'nsl_shopYourList', 'Shop your list'],
  ['an unsupported English region shows en_US', 'en_NG', 'nsl_shopYourList', 'Shop your list'],
  ['a locale with a hyphen shows en_US', 'en-GB', 'nsl_pickup', 'Pickup'],
  ['an inherited property name shows en_US', 'constructor', 'nsl_pickup', 'Pickup'],
])('%s', (_, locale, key, text) => {
  expect(textsOf(locale)(key)).toBe(text);
});

/** Returns every message with its placeholders unfilled. Throws if one has a placeholder that the base text lacks. */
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

test('en_US restores every message that English in general changes', () => {
  expect(allTexts('en_US')).toEqual(base());
});

test('loads the tables of an unsupported locale only on direct request', () => {
  expect(textsOf('pt_BR')('addItem')).toBe('Add Item');
  expect(loadStringTables('strings', 'pt_BR').addItem()).toBe('Adicionar produto');
  expect(loadStringTables('strings', 'en_NG').nsl_shopYourList()).toBe('Shop for items on your list');
});

test.each<[string, MessageKey, MessageParameters | undefined, string]>([
  [
    'shows a value that looks like a placeholder as typed',
    'itemMovedToList',
    { item: '{list}', list: '$& {item}' },
    '{list} moved to $& {item}',
  ],
  [
    'formats numbers without separators',
    'selectStoresLimit',
    { count: 10000 },
    'You are only allowed to subscribe to 10000 stores at this time',
  ],
  [
    'accepts an empty value',
    'nsl_inStoreFeedbackCouldNotFind',
    { item: 'Milk', location: '' },
    "I couldn't find Milk.",
  ],
  [
    'keeps the direction of a sentence that starts with a Hebrew name',
    'nsl_itemMovedToCompleted',
    { item: 'חלב 3%' },
    '\u200eחלב 3% moved to Completed.',
  ],
  ['returns an empty string if a value is missing', 'itemMovedToList', { item: 'Milk' }, ''],
  ['returns an empty string for an unknown message', 'nsl_unheardOf' as MessageKey, undefined, ''],
])('%s', (_, key, parameters, text) => {
  expect(textsOf('en_US')(key, parameters)).toBe(text);
});

test('no locale joins "Image" and a name with a word for a total', () => {
  const joints = Object.keys(availableLocale).map((locale) => textsOf(locale)('nsl_of'));
  expect(joints.filter((joint) => /番目|合計|कुल|মোট|एकूण/.test(joint))).toEqual([]);
});
