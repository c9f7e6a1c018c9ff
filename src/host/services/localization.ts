import type { AppModules } from '~/platform/appModules';
import type { LocalizationModule } from '~/sdk/model/hostModules';
import { HOSTS } from '~/sdk/services/hosts';

const currentLocale = 'en_US';
const currentMarketplaceId = 'US';

export function createLocalizationService(native: AppModules['Localization']): LocalizationModule {
  const obfuscatedId = native.currentMarketplaceId ?? '';
  return {
    currentLocale,
    currentMarketplaceId,
    currentMarketplaceBaseUrl: HOSTS[currentMarketplaceId].production,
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
