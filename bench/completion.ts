/** Measures the phone's own completion per typed letter. The first letter also loads the dictionary. */
import { searchPrefixStringAsync } from '~/selectors/suggestions/searchKeywords';

const typedNames = ['milk', 'chicken breast', 'all-purpose flour', 'a b c', 'salt and pepper', 'sparkling water'];

/** Times in milliseconds. */
export async function measureCompletion() {
  const firstLetter = await measureSearch('m');
  const prefixes = typedNames.flatMap((name) => [...name].map((_, index) => name.slice(0, index + 1)));
  const times: number[] = [];
  for (const prefix of prefixes) {
    // Take the best of three: other processes can delay a single run by milliseconds.
    times.push(Math.min(await measureSearch(prefix), await measureSearch(prefix), await measureSearch(prefix)));
  }
  return { firstLetter, laterLetters: Math.max(...times) };
}

async function measureSearch(prefix: string): Promise<number> {
  const start = performance.now();
  await searchPrefixStringAsync(prefix);
  return performance.now() - start;
}
