import { defaultLocale } from './locales';
import { type MessageKey, type MessageTable, messageKeys } from './messageKeys';
import { base } from './strings/strings';
import { stringTables } from './stringTables';

export type MessageParameters = Readonly<Record<string, string | number>>;

/** One function per message, which returns the text with its placeholders filled. */
export type Keywords = Readonly<Record<MessageKey, (parameters?: MessageParameters) => string>>;

export function loadStringTables(name: 'strings' = 'strings', locale: string = defaultLocale): Keywords {
  const [language] = locale.split('_');
  const region = locale.replace('_', '-');
  const messages: MessageTable = {
    ...base(),
    ...stringTables[`${name}-${language}`]?.(),
    ...stringTables[`${name}-${region}`]?.(),
  };

  const operation = (key: MessageKey) => (parameters?: MessageParameters) =>
    fillPlaceholders(messages[key], parameters);
  return Object.fromEntries(messageKeys.map((key) => [key, operation(key)])) as Keywords;
}

/** Letters written from right to left, such as Hebrew and Arabic. */
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;
const LEFT_TO_RIGHT_MARK = '\u200e';

/**
 * Replaces in a single pass, so that a value such as "{list}" or "$&" is shown as typed. Throws if a value is missing.
 */
function fillPlaceholders(text: string, parameters: MessageParameters = {}): string {
  const filled = text.replace(/\{(\w+)\}/g, (_placeholder, name: string) => {
    const value = parameters[name];
    if (value === undefined) throw new Error(`"${text}" needs a value for "${name}"`);
    return String(value);
  });
  // The first letter sets the direction of a line: a Hebrew item name would reverse the order of an English sentence.
  const isReversed = text.startsWith('{') && RIGHT_TO_LEFT.test(filled) && !RIGHT_TO_LEFT.test(text);
  return isReversed ? LEFT_TO_RIGHT_MARK + filled : filled;
}
