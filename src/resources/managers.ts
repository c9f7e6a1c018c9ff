import { configureImageManager, type ImageManager } from './imageManager';
import type { ImageTable } from './imageTypes';
import { toSupportedLocale } from './locales';
import { configureLocalizationManager, type LocalizationManager } from './localizationManager';
import { DefaultTheme, Font, type Theme } from './themes';

export type LocalizedManagers = { imageManager: ImageManager; localizationManager: LocalizationManager };

/** Uses "en_US" if the locale is not supported. */
export function configureLocalizedResourceManagers(locale: string, images?: ImageTable): LocalizedManagers {
  const supported = toSupportedLocale(locale);
  return {
    imageManager: configureImageManager(supported, images),
    localizationManager: configureLocalizationManager(supported),
  };
}

export type ThemeManager = {
  getCurrentTheme(): Theme;
  /** Merges the tokens into a new theme. A theme returned earlier stays as it was. */
  setCurrentTheme(tokens: Partial<Theme>): void;
};

export function configureThemeManager(): ThemeManager {
  let theme = DefaultTheme;
  return {
    getCurrentTheme: () => theme,
    setCurrentTheme(tokens) {
      theme = { ...theme, ...tokens };
    },
  };
}

export type FontManager = { getCurrentFonts(): typeof Font };

export const configureFontManager = (): FontManager => ({ getCurrentFonts: () => Font });

export type NonLocalizedManagers = { themeManager: ThemeManager; fontManager: FontManager };

export const configureNonLocalizedResourceManager = (): NonLocalizedManagers => ({
  themeManager: configureThemeManager(),
  fontManager: configureFontManager(),
});
