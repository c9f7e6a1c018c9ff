/*
 * Checks that `trimName` empties names made of invisible characters and trims outer blanks, but
 * keeps the joiners inside emoji, Persian and Hindi text, where they affect how it looks.
 */
import { expect, test } from 'vitest';
import { trimName } from './items';

test.each([
  ['blanks', ' \u00A0\t', ''],
  ['a zero-width space', '\u200B', ''],
  ['a word joiner between blanks', ' \u2060 ', ''],
  ['a byte order mark', '\uFEFF', ''],
  ['a Hangul filler', '\u3164', ''],
  ['a variation selector', '\uFE0F', ''],
  ['a name with blanks around it', ' Oat milk ', 'Oat milk'],
  ['an emoji of several joined ones', '👨\u200D👩\u200D👧', '👨\u200D👩\u200D👧'],
  ['Persian', 'نان\u200Cها', 'نان\u200Cها'],
  ['Hindi', 'क्\u200Dष', 'क्\u200Dष'],
])('trims %s', (_, typed, name) => {
  expect(trimName(typed)).toBe(name);
});
