import { expect, test } from 'vitest';
import { createImages } from '~/resources/images';
import { createServices } from './server';

test('the media service has every picture that the app does not carry', async () => {
  const addresses = Object.values(createImages()).flatMap(({ uri, imbraUri = '' }) => {
    if (typeof imbraUri === 'object') return Object.values(imbraUri);
    return uri.startsWith('data:') ? [] : [imbraUri];
  });
  expect(addresses.length).toBeGreaterThan(8);
  const services = createServices();
  for (const address of new Set(addresses)) {
    const answer = await services.request(address);
    expect([address, answer.status, answer.headers.get('content-type')]).toEqual([address, 200, 'image/png']);
  }
});

test('products have pictures of any size', async () => {
  const services = createServices();
  for (const [file, expected] of [
    ['dairy-fresh._SL75_.jpg', 75],
    ['household+1._SL396_.jpg', 396],
    ['coffee._SL264_.jpg', 264],
  ]) {
    const answer = await services.request(`/products/${file}`);
    expect(answer.headers.get('content-type')).toBe('image/svg+xml');
    expect(await answer.text()).toContain(`width="${expected}"`);
  }
  expect((await services.request('/products/nothing._SL75_.jpg')).status).toBe(404);
});
