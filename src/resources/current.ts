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

/** The managers of this process. The host sets them up once, before the first screen is built. */
type Resources = NonLocalizedManagers & {
  images?: ImageTable;
  localized?: LocalizedManagers;
  momentLocale?: SupportedLocale;
};

let current: Resources = configureNonLocalizedResourceManager();

export function initLocalizedResources(locale: string): void {
  // Kept when the host sets up again, and with them the pictures that it has put in.
  current.images ??= createImages();
  current.localized = configureLocalizedResourceManagers(locale, current.images);
}

/** For tests: the process as it was before any set-up. */
export function resetResources(): void {
  current = configureNonLocalizedResourceManager();
}

function localized(): LocalizedManagers {
  if (!current.localized) throw new Error('Resources can not be used before injecting native modules');
  return current.localized;
}

/** Before the host's set-up, that of the texts in the code. */
export const currentLocale = (): SupportedLocale =>
  current.localized?.localizationManager.getCurrentLocale() ?? defaultLocale;

export const getImageManager = () => localized().imageManager;
export const getLocalizationManager = () => localized().localizationManager;
export const getThemeManager = () => current.themeManager;
export const getFontManager = () => current.fontManager;

/** The theme as it was when a screen first asked: a host sets its own before that. */
export const currentTheme = derived(getThemeManager, (manager) => manager.getCurrentTheme());

export const font = () => getFontManager().getCurrentFonts();

/** From here on relative times are written in the customer's locale. */
export function localizeMoment(): void {
  current.momentLocale = getLocalizationManager().getCurrentLocale();
}

export const momentLocale = (): SupportedLocale => current.momentLocale ?? defaultLocale;
