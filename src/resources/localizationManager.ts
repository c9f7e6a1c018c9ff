import { defaultLocale, type SupportedLocale } from './locales';
import type { MessageKey } from './messageKeys';
import { type Keywords, loadStringTables, type MessageParameters } from './messages';

export type LocalizationManager = {
  getCurrentLocale(): SupportedLocale;
  getKeywords(): Keywords;
  /** Returns the message with its placeholders filled, or an empty string if the message or a value is missing. */
  getLocalizedStrings(key: MessageKey, parameters?: MessageParameters): string;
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
