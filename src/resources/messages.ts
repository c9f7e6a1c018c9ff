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

/**
 * Replaces in a single pass, so that a value such as "{list}" or "$&" is shown as typed. Throws if a value is missing.
 */
function fillPlaceholders(text: string, parameters: MessageParameters = {}): string {
  return text.replace(/\{(\w+)\}/g, (_placeholder, name: string) => {
    const value = parameters[name];
    if (value === undefined) throw new Error(`"${text}" needs a value for "${name}"`);
    return String(value);
  });
}
