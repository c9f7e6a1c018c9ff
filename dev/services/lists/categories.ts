import { groceryWords } from './groceryWords';

export type Category = { id: number; value: string };

export const categories: readonly Category[] = Object.keys(groceryWords).map((value, index) => ({
  id: index + 1,
  value,
}));

const otherId = categories.length;
const categoryOfPhrase = new Map<string, number>();
let longestPhrase = 1;
for (const [index, phrases] of Object.values(groceryWords).entries()) {
  for (const phrase of phrases.split(',').map((part) => part.trim())) {
    if (phrase === '') continue;
    categoryOfPhrase.set(phrase, index + 1);
    longestPhrase = Math.max(longestPhrase, phrase.split(' ').length);
  }
}

/** Plural endings, each with its ending in the singular. */
const plurals: readonly (readonly [ending: string, singular: string])[] = [
  ['', ''],
  ['s', ''],
  ['es', ''],
  ['ies', 'y'],
];

/**
 * Returns the category of the longest known phrase in the name. Of several, the last decides: "apple juice" is juice.
 * Ignores details after punctuation or "for": "yoghurt, or cream for the cake" is yoghurt.
 */
export function categorize(name: string): number {
  const subject = name.toLowerCase().split(/[,(;]| for /, 1)[0] ?? '';
  const words = subject.split(/\s+/).filter((word) => word !== '');
  for (let length = Math.min(longestPhrase, words.length); length > 0; length--) {
    for (let start = words.length - length; start >= 0; start--) {
      const categoryId = lookUp(words.slice(start, start + length).join(' '));
      if (categoryId !== undefined) return categoryId;
    }
  }
  return otherId;
}

function lookUp(phrase: string): number | undefined {
  for (const [ending, singular] of plurals) {
    if (!phrase.endsWith(ending)) continue;
    const categoryId = categoryOfPhrase.get(phrase.slice(0, phrase.length - ending.length) + singular);
    if (categoryId !== undefined) return categoryId;
  }
  return undefined;
}

export const categoryName = (categoryId: number): string => categories[categoryId - 1]?.value ?? 'Other';
