import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { createImages } from './images';
import type { Image, ImageKey, ImageTable } from './imageTypes';
import { defaultLocale, type SupportedLocale } from './locales';

export type ImageManager = {
  ImageLookUpMap: Readonly<Record<ImageKey, Image>>;
  /** Replaces the given fields of an image wherever it is shown. A new key adds an image. */
  overrideImage(key: string, override: Partial<Image>): void;
  /** Returns the URL of the locale's own image if there is one, else the bundled data. */
  getImageUri(key: ImageKey): string;
  /** Returns the caller's style with the image's own size, which takes precedence. */
  getImageStyle(key: ImageKey, style?: StyleProp<ImageStyle>): ImageStyle;
  /** Returns the image's URL on the media service. Empty if there is none, or one for each locale. */
  getImbraUri(key: ImageKey): string;
};

export function configureImageManager(
  locale: SupportedLocale = defaultLocale,
  images: ImageTable = createImages(),
): ImageManager {
  const { EDIT_LIST_NAME_ICON: _notOffered, ...ImageLookUpMap } = images;
  const imagesByKey: Record<string, Image | undefined> = ImageLookUpMap;

  return {
    ImageLookUpMap,
    overrideImage(key, override) {
      const image = imagesByKey[key] ?? { uri: '' };
      imagesByKey[key] = image;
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

const applyOverride = <T>(value: T, override: T | undefined): T =>
  typeof value === 'object' && typeof override === 'object' ? { ...value, ...override } : (override ?? value);
