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
])('typing "%s" suggests %s among the first five', async (text, expected) => {
  const keywords = await found(text);
  expect(keywords.slice(0, 5)).toContain(expected);
  expect(new Set(keywords).size).toBe(10);
});

test.each([
  ['ignores the order of words and the spaces between them', 'chicken bre', 'BRE  chicken'],
  ['ignores surrounding spaces', 'oat m', '  oat m '],
])('%s', async (_, one, other) => {
  const keywords = await found(one);
  expect(keywords.length).toBeGreaterThan(0);
  expect(await found(other)).toEqual(keywords);
});

test('matches each typed word with a different word', async () => {
  const keywords = await found('a a');
  expect(keywords.length).toBeGreaterThan(0);
  for (const keyword of keywords)
    expect(keyword.split(/[ -]/).filter((word) => word.startsWith('a')).length).toBeGreaterThan(1);
  // Both typed words match only "salt".
  expect(await found('salt sal')).not.toContain('salt');
});

test('finds a word with a special character as typed first, then by its parts', async () => {
  const [first, ...others] = await found('all-p');
  expect(first).toBe('all-purpose flour');
  expect(others).toContain('all purpose cleaner');
  expect(await found('purp')).toContain('all-purpose flour');
});

test.each(['', '  ', '-&-', 'xqz', 'milk xqz'])('suggests nothing for "%s"', async (text) => {
  expect(await found(text)).toEqual([]);
});
