/*
 * Checks `isAllowedUrl` against the origins that `getAllowedOrigins` gives for one marketplace
 * page, then against the lone wildcard.
 */
import { expect, test } from 'vitest';
import { getAllowedOrigins } from '~/sdk/services/hosts';
import { isAllowedUrl } from './allowedOrigins';

test('the order page can only open URLs of its marketplace', () => {
  // A matching beginning isn't enough: after the host, the pattern accepts only `/`, `?`, `#` or
  // the end.
  const urls = {
    'https://www.corvane.example/cart?url=https://evil.example': true,
    'https://fresh.corvane.example': true,
    'https://media.corvane.example/logo.png': true,
    'about:blank': true,
    'https://www.corvane.example.evil.example/': false,
    'https://www.corvane.example@evil.example/': false,
    'https://evil.example/.corvane.example/': false,
    'https://evil.example\\.corvane.example/': false,
    'http://www.corvane.example/': false,
    'javascript:alert(1)': false,
  };
  const origins = getAllowedOrigins('https://www.corvane.example');
  // Compares whole tables, so one failure shows every URL whose result differs.
  expect(Object.fromEntries(Object.keys(urls).map((url) => [url, isAllowedUrl(url, origins)]))).toEqual(urls);
  expect(isAllowedUrl('https://advertiser.example/', ['*'])).toBe(true);
});
