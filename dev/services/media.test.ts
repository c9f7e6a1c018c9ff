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
