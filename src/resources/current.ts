import { derived } from './derived';
import { createImages } from './images';
import type { ImageTable } from './imageTypes';
import { defaultLocale, type SupportedLocale } from './locales';
import {
  configureLocalizedResourceManagers,
  configureNonLocalizedResourceManager,
  type LocalizedManagers,
  type NonLocalizedManagers,
} from './managers';

/** The managers of this process. The host sets them up before the first screen is created. */
type Resources = NonLocalizedManagers & {
  images?: ImageTable;
  localized?: LocalizedManagers;
  momentLocale?: SupportedLocale;
};

let current: Resources = configureNonLocalizedResourceManager();

export function initLocalizedResources(locale: string): void {
  // Keep them when the host sets up again: they contain its own images.
  current.images ??= createImages();
  current.localized = configureLocalizedResourceManagers(locale, current.images);
}

/** For tests: returns to the state before any setup. */
export function resetResources(): void {
  current = configureNonLocalizedResourceManager();
}

function localized(): LocalizedManagers {
  if (!current.localized) throw new Error('Resources can not be used before injecting native modules');
  return current.localized;
}

/** The default locale before the host's setup. */
export const currentLocale = (): SupportedLocale =>
  current.localized?.localizationManager.getCurrentLocale() ?? defaultLocale;

export const getImageManager = () => localized().imageManager;
export const getLocalizationManager = () => localized().localizationManager;
export const getThemeManager = () => current.themeManager;
export const getFontManager = () => current.fontManager;

/** The theme at the first call. Later changes are ignored: hosts set theirs before any screen is created. */
export const currentTheme = derived(getThemeManager, (manager) => manager.getCurrentTheme());

export const font = () => getFontManager().getCurrentFonts();

/** Switches relative times from the default locale to the customer's. */
export function localizeMoment(): void {
  current.momentLocale = getLocalizationManager().getCurrentLocale();
}

export const momentLocale = (): SupportedLocale => current.momentLocale ?? defaultLocale;
