import { expect, test } from 'vitest';
import { configureImageManager } from './imageManager';

test("returns the locale's own image, or the bundled one", () => {
  const tour = (locale: 'de_DE' | 'es_MX' | 'en_AU' | 'en_US') =>
    configureImageManager(locale).getImageUri('FTUX_SCREEN_TFDO');
  expect(tour('de_DE')).toMatch(/^https:/);
  expect(tour('es_MX')).toBe(tour('en_AU'));
  expect(tour('de_DE')).not.toBe(tour('es_MX'));
  expect(tour('en_US')).toMatch(/^data:/);
});

test('returns the URL on the media service only from getImbraUri', () => {
  const images = configureImageManager();
  expect(images.getImageUri('CHECK_BOX_CHECKED')).toMatch(/^data:/);
  expect(images.getImageUri('FTUX_V2_FIRST_IMAGE')).toBe('');
  expect(images.getImbraUri('FTUX_V2_FIRST_IMAGE')).toMatch(/^https:/);
  expect(images.getImbraUri('FTUX_SCREEN_TFDO')).toBe('');
  expect(images.getImbraUri('SHOW_MORE_ICON')).toBe('');
});

test("an image's own size takes precedence over the caller's style", () => {
  const images = configureImageManager();
  const style = { width: 40, margin: 4 };
  expect(images.getImageStyle('CHECK_BOX_CHECKED', style)).toEqual({ width: 22, height: 22, margin: 4 });
  expect(images.getImageStyle('SHOW_MORE_ICON', style)).toEqual(style);

  images.overrideImage('CHECK_BOX_CHECKED', { style: { width: 16, height: 16 } });
  expect(images.getImageStyle('CHECK_BOX_CHECKED')).toEqual({ width: 16, height: 16 });
  expect(images.getImageUri('CHECK_BOX_CHECKED')).toMatch(/^data:/);
});

test.each(['EDIT_LIST_NAME_ICON', 'ICON_OF_THE_HOST'])('a host can add an image under the new key %s', (key) => {
  const images = configureImageManager();
  const image = { uri: 'data:image/png;base64,', style: { width: 8, height: 8 } };
  images.overrideImage(key, image);
  expect(images.ImageLookUpMap).toHaveProperty(key, image);
});
