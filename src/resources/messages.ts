import { defaultLocale } from './locales';
import { type MessageKey, type MessageTable, messageKeys, type PartialMessageTable } from './messageKeys';
import { base } from './strings/strings';
import { en } from './strings/strings-en';
import { enAE } from './strings/strings-en-AE';
import { enAU } from './strings/strings-en-AU';
import { enCA } from './strings/strings-en-CA';
import { enGB } from './strings/strings-en-GB';
import { enIN } from './strings/strings-en-IN';
import { enNG } from './strings/strings-en-NG';
import { enSG } from './strings/strings-en-SG';
import { enUS } from './strings/strings-en-US';
import { enZA } from './strings/strings-en-ZA';

/** What a language, and over it a region, says in its own way. Functions, so that no other locale's texts are built. */
const tables: Readonly<Record<string, () => PartialMessageTable>> = {
  'strings-en': en,
  'strings-en-AE': enAE,
  'strings-en-AU': enAU,
  'strings-en-CA': enCA,
  'strings-en-GB': enGB,
  'strings-en-IN': enIN,
  'strings-en-NG': enNG,
  'strings-en-SG': enSG,
  'strings-en-US': enUS,
  'strings-en-ZA': enZA,
};

export type MessageParameters = Readonly<Record<string, string | number>>;

/** One operation a message: it returns the text with its gaps filled. */
export type Keywords = Readonly<Record<MessageKey, (parameters?: MessageParameters) => string>>;

export function loadStringTables(name: 'strings' = 'strings', locale: string = defaultLocale): Keywords {
  const [language] = locale.split('_');
  const region = locale.replace('_', '-');
  const messages: MessageTable = {
    ...base(),
    ...tables[`${name}-${language}`]?.(),
    ...tables[`${name}-${region}`]?.(),
  };

  const operation = (key: MessageKey) => (parameters?: MessageParameters) => fillGaps(messages[key], parameters);
  return Object.fromEntries(messageKeys.map((key) => [key, operation(key)])) as Keywords;
}

/** One pass over the text: what stands in a value is shown as it is, also "{list}" or "$&". */
function fillGaps(text: string, parameters: MessageParameters = {}): string {
  return text.replace(/\{(\w+)\}/g, (_gap, name: string) => {
    const value = parameters[name];
    if (value === undefined) throw new Error(`"${text}" needs a value for "${name}"`);
    return String(value);
  });
}
