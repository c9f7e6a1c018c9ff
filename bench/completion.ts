/** How long the phone thinks about each letter that is typed. The first one also has it read its dictionary. */
import { searchPrefixStringAsync } from '~/selectors/suggestions/searchKeywords';

const typed = ['milk', 'chicken breast', 'all-purpose flour', 'a b c', 'salt and pepper', 'sparkling water'];

/** Times in milliseconds. */
export async function measureCompletion() {
  const firstLetter = await measureSearch('m');
  const prefixes = typed.flatMap((text) => [...text].map((_, at) => text.slice(0, at + 1)));
  const times: number[] = [];
  for (const prefix of prefixes) {
    // The best of three: a browser beside others loses milliseconds now and then.
    times.push(Math.min(await measureSearch(prefix), await measureSearch(prefix), await measureSearch(prefix)));
  }
  return { firstLetter, laterLetters: Math.max(...times) };
}

async function measureSearch(text: string): Promise<number> {
  const start = performance.now();
  await searchPrefixStringAsync(text);
  return performance.now() - start;
}
