import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { createImages } from './images';
import type { Image, ImageKey, ImageTable } from './imageTypes';
import { defaultLocale, type SupportedLocale } from './locales';

export type ImageManager = {
  ImageLookUpMap: Readonly<Record<ImageKey, Image>>;
  /** Lays the given members over the picture's own, for everyone who shows it. */
  overrideImage(key: ImageKey, override: Partial<Image>): void;
  /** What to show: the locale's own picture where there is one, else the inline data. */
  getImageUri(key: ImageKey): string;
  /** The size of the picture, over the caller's style. */
  getImageStyle(key: ImageKey, style?: StyleProp<ImageStyle>): ImageStyle;
  /** The address of a picture on the media service; the empty text where each locale has its own or there is none. */
  getImbraUri(key: ImageKey): string;
};

export function configureImageManager(
  locale: SupportedLocale = defaultLocale,
  images: ImageTable = createImages(),
): ImageManager {
  const { EDIT_LIST_NAME_ICON: _notOffered, ...ImageLookUpMap } = images;

  return {
    ImageLookUpMap,
    overrideImage(key, override) {
      const image = ImageLookUpMap[key];
      image.uri = applyOverride(image.uri, override.uri);
      image.imbraUri = applyOverride(image.imbraUri, override.imbraUri);
      image.style = applyOverride(image.style, override.style);
    },
    getImageUri(key) {
      const { imbraUri, uri } = ImageLookUpMap[key];
      return (typeof imbraUri === 'object' && imbraUri[locale]) || uri;
    },
    getImageStyle: (key, style) => StyleSheet.flatten([style, ImageLookUpMap[key].style]),
    getImbraUri(key) {
      const { imbraUri } = ImageLookUpMap[key];
      return typeof imbraUri === 'string' ? imbraUri : '';
    },
  };
}

const applyOverride = <T>(own: T, given: T | undefined): T =>
  typeof own === 'object' && typeof given === 'object' ? { ...own, ...given } : (given ?? own);
