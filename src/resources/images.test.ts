import { expect, test } from 'vitest';
import { createImages } from './images';

// Three pixels per point keep an image sharp on every phone.
test('bundled images have three pixels per point and are not distorted', () => {
  const wrong = Object.entries(createImages()).filter(([, { uri, style }]) => {
    const data = uri.split('data:image/png;base64,')[1];
    if (!data || !style || style.resizeMode === 'cover') return false;
    const png = Buffer.from(data, 'base64');
    const [width, height] = [png.readUInt32BE(16), png.readUInt32BE(20)];
    return width < 3 * style.width || Math.abs(width / height - style.width / style.height) > 0.05;
  });
  expect(wrong).toEqual([]);
});
