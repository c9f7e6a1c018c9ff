import type { ImageManager } from '~/resources/imageManager';
import type { ImageKey } from '~/resources/imageTypes';

const here = (address: string) => address.replace(/^https:\/\/[^/]+/, '');

/**
 * The media service answers at the page's own address, like all others. Browsers load pictures past the page's network,
 * so the image table has to know.
 */
export function findPicturesHere({ ImageLookUpMap, overrideImage }: ImageManager): void {
  for (const [key, { uri, imbraUri }] of Object.entries(ImageLookUpMap)) {
    const addresses =
      typeof imbraUri === 'object'
        ? Object.fromEntries(Object.entries(imbraUri).map(([locale, address]) => [locale, here(address)]))
        : imbraUri && here(imbraUri);
    overrideImage(key as ImageKey, { uri: here(uri), imbraUri: addresses });
  }
}
