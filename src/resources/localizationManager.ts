import { defaultLocale, type SupportedLocale } from './locales';
import type { MessageKey } from './messageKeys';
import { type Keywords, loadStringTables } from './messages';
import type { base } from './strings/strings';

/** The names of the placeholders: `item` and `list` in "{item} moved to {list}". */
type PlaceholderIn<Text> = Text extends `${string}{${infer Name}}${infer Rest}` ? Name | PlaceholderIn<Rest> : never;
type Texts = ReturnType<typeof base>;
type ParametersOf<Key extends MessageKey> = Readonly<Record<PlaceholderIn<Texts[Key]>, string | number>>;

export type LocalizationManager = {
  getCurrentLocale(): SupportedLocale;
  getKeywords(): Keywords;
  /** Returns the message with its placeholders filled, or an empty string if the message or a value is missing. */
  getLocalizedStrings<Key extends MessageKey>(key: Key, parameters?: ParametersOf<Key>): string;
  getLocaleInfo(): { locale: SupportedLocale; defaultLocale: SupportedLocale };
};

export function configureLocalizationManager(locale: SupportedLocale): LocalizationManager {
  let keywords: Keywords | undefined;
  const getKeywords = () => {
    keywords ??= loadStringTables('strings', locale);
    return keywords;
  };

  return {
    getCurrentLocale: () => locale,
    getKeywords,
    getLocalizedStrings(key, parameters) {
      try {
        return getKeywords()[key](parameters);
      } catch {
        return '';
      }
    },
    getLocaleInfo: () => ({ locale, defaultLocale }),
  };
}
