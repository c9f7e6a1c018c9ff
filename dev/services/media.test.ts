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

test('the media service has every picture that the app does not carry', async () => {
  const addresses = Object.values(createImages()).flatMap(({ uri, imbraUri = '' }) => {
    if (typeof imbraUri === 'object') return Object.values(imbraUri);
    return uri.startsWith('data:') ? [] : [imbraUri];
  });
  expect(addresses.length).toBeGreaterThan(8);
  const services = createServices();
  for (const address of new Set(addresses)) {
    const response = await services.request(address);
    expect([address, response.status, response.headers.get('content-type')]).toEqual([address, 200, 'image/png']);
  }
});

test('all products that the app names have pictures, of any size', async () => {
  const services = createServices();
  for (const [file, expected] of [
    ['dairy-fresh._SL75_.jpg', 75],
    ['household+1._SL396_.jpg', 396],
    ['coffee._SL264_.jpg', 264],
  ]) {
    const response = await services.request(`/products/${file}`);
    expect(response.headers.get('content-type')).toBe('image/svg+xml');
    expect(await response.text()).toContain(`width="${expected}"`);
  }
  const named = [...enGB(), ...deDE(), ...esUS(), ...enIN(), ...jaJP(), ...POPULAR_ITEMS].map(
    ({ imageUri }) => imageUri,
  );
  const onCards = [...eventsData.map(({ imageUrl }) => imageUrl), defaultImageUrl];
  for (const address of new Set([...named, ...onCards])) {
    if (address.startsWith('https:'))
      expect([address, (await services.request(address)).status]).toEqual([address, 200]);
  }
  expect((await services.request('/products/nothing._SL75_.jpg')).status).toBe(404);
});
