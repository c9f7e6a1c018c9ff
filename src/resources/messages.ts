import { defaultLocale } from './locales';
import { type MessageKey, type MessageTable, messageKeys } from './messageKeys';
import { base } from './strings/strings';
import { stringTables } from './stringTables';

export type MessageParameters = Readonly<Record<string, string | number>>;

/** One operation a message: it returns the text with its gaps filled. */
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

/** One pass over the text: what stands in a value is shown as it is, also "{list}" or "$&". */
function fillPlaceholders(text: string, parameters: MessageParameters = {}): string {
  return text.replace(/\{(\w+)\}/g, (_gap, name: string) => {
    const value = parameters[name];
    if (value === undefined) throw new Error(`"${text}" needs a value for "${name}"`);
    return String(value);
  });
}
