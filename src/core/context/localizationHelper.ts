/*
 * Answers questions about the marketplace and locale by asking the `LOCALIZATION` module each
 * time, so a change in the host shows at the next call. Without that module, each check throws.
 */
import type { HostModules } from './hostModules';

/** Locales, as the host names them. */
export const Locale = {
  en_US: 'en_US',
  es_US: 'es_US',
  en_GB: 'en_GB',
  de_DE: 'de_DE',
  en_IN: 'en_IN',
  hi_IN: 'hi_IN',
  ja_JP: 'ja_JP',
  en_JP: 'en_JP',
  fr_FR: 'fr_FR',
  it_IT: 'it_IT',
  es_ES: 'es_ES',
  en_CA: 'en_CA',
  fr_CA: 'fr_CA',
  es_MX: 'es_MX',
  en_SG: 'en_SG',
  en_AU: 'en_AU',
} as const;
/**
 * Shares its name with the object above, so `Locale` serves as both value and type.
 */
export type Locale = keyof typeof Locale;

/** Checks the marketplace and locale, both of which can change while the app runs. */
export function createLocalizationHelper(modules: HostModules) {
  const localization = () => modules.getModule('LOCALIZATION');
  const isInCurrentMarketPlace = (realm: string) => localization().currentMarketplaceId === realm;
  const isCurrentLocaleMatching = (locales: readonly string[]) => locales.includes(localization().currentLocale);
  // Both must match: `en_US` in the UK marketplace doesn't count as the US locale.
  const isInCurrentLocale = (realm: string, locale: string) =>
    isInCurrentMarketPlace(realm) && isCurrentLocaleMatching([locale]);
  return {
    isInCurrentMarketPlace,
    isInCurrentLocale,
    isUSMarketplace: () => isInCurrentMarketPlace('US'),
    isUKMarketplace: () => isInCurrentMarketPlace('UK'),
    isINMarketplace: () => isInCurrentMarketPlace('IN'),
    isEnUSLocale: () => isInCurrentLocale('US', Locale.en_US),
    isCurrentLocaleMatching,
    // Ignores the marketplace, unlike `isEnUSLocale`.
    isCurrentLocaleEnUS: () => isCurrentLocaleMatching([Locale.en_US]),
    getCurrentLocale: () => localization().currentLocale,
  };
}
