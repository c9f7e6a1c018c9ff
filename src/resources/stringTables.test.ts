import { expect, test } from 'vitest';
import { messageKeys } from './messageKeys';
import { base } from './strings/strings';
import { stringTables } from './stringTables';

/** The least number of messages in each table: catches one that gets lost. New messages needn't be counted. */
const sizes: Readonly<Record<string, number>> = {
  'ar-AE': 323,
  'bn-IN': 322,
  'cs-CZ': 322,
  'da-DK': 321,
  'de-DE': 320,
  'es-CL': 54,
  'es-CO': 55,
  'es-ES': 177,
  'es-MX': 128,
  'es-US': 174,
  es: 300,
  'fa-AF': 1,
  'fr-BE': 75,
  'fr-CA': 178,
  'fr-FR': 60,
  fr: 266,
  'he-IL': 322,
  'hi-IN': 322,
  'it-IT': 322,
  'ja-JP': 324,
  'kn-IN': 322,
  'ko-KR': 322,
  'ml-IN': 322,
  'mr-IN': 322,
  'ms-MY': 321,
  'nl-BE': 10,
  'nl-NL': 10,
  nl: 308,
  'pl-PL': 321,
  'ps-AF': 1,
  'pt-BR': 218,
  'pt-PT': 218,
  pt: 104,
  'sv-SE': 322,
  'ta-IN': 322,
  'te-IN': 322,
  'tr-TR': 321,
  'zh-CN': 291,
  'zh-TW': 291,
  zh: 33,
};

const placeholdersIn = (text: string) => text.match(/\{\w+\}/g) ?? [];

test.each(Object.entries(sizes))('%s has at least %i messages, and no placeholder of its own', (name, size) => {
  const messages = stringTables[`strings-${name}`]?.() ?? {};
  expect(Object.keys(messages).length).toBeGreaterThanOrEqual(size);
  const english = base();
  const wrong = messageKeys.filter((key) => {
    const text = messages[key];
    if (text === undefined) return false;
    const placeholders = placeholdersIn(text);
    return (
      text === '' ||
      new Set(placeholders).size < placeholders.length ||
      placeholders.some((placeholder) => !english[key].includes(placeholder))
    );
  });
  expect(wrong).toEqual([]);
});
