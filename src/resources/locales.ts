/** The supported locales, as language and region. All others show "en_US". */
export const availableLocale = {
  bn_IN: true,
  de_DE: true,
  en_AU: true,
  en_CA: true,
  en_GB: true,
  en_IN: true,
  en_SG: true,
  en_US: true,
  es_ES: true,
  es_MX: true,
  es_US: true,
  fr_CA: true,
  fr_FR: true,
  hi_IN: true,
  it_IT: true,
  ja_JP: true,
  kn_IN: true,
  ml_IN: true,
  mr_IN: true,
  ta_IN: true,
  te_IN: true,
} as const;

export type SupportedLocale = keyof typeof availableLocale;

export const defaultLocale: SupportedLocale = 'en_US';

const isSupported = (locale: string): locale is SupportedLocale => Object.hasOwn(availableLocale, locale);

export const toSupportedLocale = (locale: string): SupportedLocale => (isSupported(locale) ? locale : defaultLocale);
