import type { AppModules } from '~/platform/appModules';
import type { LocalizationModule } from '~/sdk/model/hostModules';

const currentLocale = 'en_US';
const currentMarketplaceId = 'US';

export function createLocalizationService(native: AppModules['Localization']): LocalizationModule {
  const obfuscatedId = native.currentMarketplaceId;
  return {
    currentLocale,
    currentMarketplaceId,
    currentMarketplaceBaseUrl: 'https://www.corvane.example',
    getLocaleAsync: async () => currentLocale,
    getMarketplaceAsync: async () => currentMarketplaceId,
    getMarketplaceInfoAsync: async () => ({
      id: currentMarketplaceId,
      obfuscatedId,
      secureBaseUrl: '',
      supportedLocales: [currentLocale],
      primaryLocale: currentLocale,
    }),
  };
}
