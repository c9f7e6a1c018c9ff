import { expect, test } from 'vitest';
import { isPostalCode } from './postalCode';

test.each([
  ['US', '53703 53703-1234', '5370 537031234 53703+1234 537033'],
  ['IN', '560001', '060001 56000'],
  ['UK', 'SW1A+1AA sw1a1aa GIR+0AA XW1A+1AAX M1+1AE', 'SW1A 1A GIR0AA 12345'],
  ['DE', '53703', 'SW1A+1AA'],
])('accepts in %s: %s, but not: %s', (marketplace, good, bad) => {
  const codes = (text: string) => text.split(' ').map((code) => code.replace('+', ' '));
  const isGood = (code: string) => isPostalCode(code, marketplace);
  expect(codes(good).filter(isGood)).toEqual(codes(good));
  expect(codes(bad).filter(isGood)).toEqual([]);
});
