import { expect, test } from 'vitest';
import { searchPrefixStringAsync } from './searchKeywords';

const found = async (text: string) => (await searchPrefixStringAsync(text)).map(({ keyword }) => keyword);

test.each([
  ['m', 'milk'],
  ['mi', 'milk'],
  ['milk', 'milk'],
  ['Eg', 'eggs'],
  ['chi', 'chicken'],
  ['to', 'tomatoes'],
  ['so', 'soap'],
  ['bre', 'bread'],
  ['ha', 'ham'],
  ['dia', 'diapers'],
  ['pap', 'paper towels'],
])('who types "%s" is offered %s among the first', async (text, expected) => {
  const keywords = await found(text);
  expect(keywords.slice(0, 5)).toContain(expected);
  expect(new Set(keywords).size).toBe(10);
});

test.each([
  ['the order of words and the white space between them do not matter', 'chicken bre', 'BRE  chicken'],
  ['nor does white space around them', 'oat m', '  oat m '],
])('%s', async (_, one, other) => {
  const keywords = await found(one);
  expect(keywords.length).toBeGreaterThan(0);
  expect(await found(other)).toEqual(keywords);
});

test('each typed word needs a word of its own', async () => {
  const keywords = await found('a a');
  expect(keywords.length).toBeGreaterThan(0);
  for (const keyword of keywords)
    expect(keyword.split(/[ -]/).filter((word) => word.startsWith('a')).length).toBeGreaterThan(1);
  // "salt" is the only word for both.
  expect(await found('salt sal')).not.toContain('salt');
});

test('a word with a special character is looked for as it is typed, and then in its parts', async () => {
  const [first, ...others] = await found('all-p');
  expect(first).toBe('all-purpose flour');
  expect(others).toContain('all purpose cleaner');
  expect(await found('purp')).toContain('all-purpose flour');
});

test.each(['', '  ', '-&-', 'xqz', 'milk xqz'])('nothing is offered for "%s"', async (text) => {
  expect(await found(text)).toEqual([]);
});
