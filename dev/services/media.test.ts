/*
 * Checks that the mock services can answer for the images that the app refers to, so that no
 * picture is missing when it runs against them. The URLs are collected from the app's own modules,
 * so a newly added image is covered without changing the tests.
 */
import { expect, test } from 'vitest';
import { createImages } from '~/resources/images';
import { deDE } from '~/state/suggestions/popular/deDE';
import { enGB } from '~/state/suggestions/popular/enGB';
import { enIN } from '~/state/suggestions/popular/enIN';
import { POPULAR_ITEMS } from '~/state/suggestions/popular/enUS';
import { esUS } from '~/state/suggestions/popular/esUS';
import { jaJP } from '~/state/suggestions/popular/jaJP';
import { defaultImageUrl } from '~/ui/suggestions/widgets/dataProviders';
import { eventsData } from '~/ui/suggestions/widgets/eventItems';
import { createServices } from './server';

test('serves every image that is not bundled with the app', async () => {
  // `imbraUri` is either one URL or an object of several, which are all checked. An image whose
  // `uri` is a data URI needs no request and is left out.
  const urls = Object.values(createImages()).flatMap(({ uri, imbraUri = '' }) => {
    if (typeof imbraUri === 'object') return Object.values(imbraUri);
    return uri.startsWith('data:') ? [] : [imbraUri];
  });
  // Without this, an empty collection would pass, because the loop would check nothing.
  expect(urls.length).toBeGreaterThan(8);
  const services = createServices();
  for (const url of new Set(urls)) {
    const response = await services.request(url);
    // Comparing the URL as well makes a failure name the image concerned.
    expect([url, response.status, response.headers.get('content-type')]).toEqual([url, 200, 'image/png']);
  }
});

test('serves an image for every product that the app names, in any size', async () => {
  const services = createServices();
  // The number in the file name sets the width of the drawing: `_SL75_` must give `width="75"`.
  for (const [file, expected] of [
    ['dairy-fresh._SL75_.jpg', 75],
    ['household+1._SL396_.jpg', 396],
    ['coffee._SL264_.jpg', 264],
  ]) {
    const response = await services.request(`/any/folder/${file}`);
    expect(response.headers.get('content-type')).toBe('image/svg+xml');
    expect(await response.text()).toContain(`width="${expected}"`);
  }
  const popular = [...enGB(), ...deDE(), ...esUS(), ...enIN(), ...jaJP(), ...POPULAR_ITEMS].map(
    ({ imageUri }) => imageUri,
  );
  const cards = [...eventsData.map(({ imageUrl }) => imageUrl), defaultImageUrl];
  for (const url of new Set([...popular, ...cards])) {
    if (url.startsWith('https:')) expect([url, (await services.request(url)).status]).toEqual([url, 200]);
  }
  expect((await services.request('/products/nothing._SL75_.jpg')).status).toBe(404);
});
