/**
 * Searches the bundled keywords for the text being typed. Each typed word must be the prefix of a different word of the
 * keyword, in any order.
 */
import type { DictionaryEntry } from '~/state/suggestions/keywords/dictionary';
import {
  emptyNode,
  getAutoCompleteDataStructure,
  getAutocompleteSuggestions,
  type KeywordTrieNode,
  MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW,
} from '~/state/suggestions/keywords/trie';
import {
  getSeparatedWords,
  SPECIAL_CHARACTERS_REGEX,
  SPECIAL_CHARACTERS_WITH_SPACE_REGEX,
  WHITE_SPACE_CHARACTER_REGEX,
} from '~/state/suggestions/keywords/words';

type Entries = readonly DictionaryEntry[];

/** For "all-p", keywords with a word "all-p…" come before those with the words "all…" and "p…". */
export async function searchPrefixStringAsync(text: string): Promise<Entries> {
  const exactMatches = SPECIAL_CHARACTERS_REGEX.test(text) ? findEntries(text, WHITE_SPACE_CHARACTER_REGEX) : [];
  const isEnough = exactMatches.length >= MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW;
  const splitMatches = isEnough ? [] : findEntries(text, SPECIAL_CHARACTERS_WITH_SPACE_REGEX);
  return [...new Set([...exactMatches, ...splitMatches])].slice(0, MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW);
}

function findEntries(text: string, separator: RegExp): Entries {
  // Match longer words first: otherwise "sal" could take the only word that matches "salt".
  const words = [...getSeparatedWords(text, separator)].sort().reverse();
  const [first] = words;
  if (first === undefined) return [];
  const suggestions = getAutocompleteSuggestions();
  const candidates = collectDictionaryIndexes(first, words.length).flatMap((index) => suggestions[index] ?? []);
  return words.length === 1 ? candidates : filterByWordPrefixes(words, candidates, separator);
}

function findPrefixNode(word: string): KeywordTrieNode {
  let node: KeywordTrieNode | undefined = getAutoCompleteDataStructure().root;
  for (let index = 0; node && index < word.length; index++) node = node.children.get(word.charAt(index));
  return node ?? emptyNode();
}

/**
 * Returns keywords with short words first. Stops early for a single word: with several, most candidates drop out later.
 */
function collectDictionaryIndexes(word: string, wordCount: number): readonly number[] {
  const found = new Set<number>();
  const nodes = [findPrefixNode(word)];
  for (const node of nodes) {
    for (const index of node.values) found.add(index);
    if (wordCount === 1 && found.size > MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW) break;
    nodes.push(...node.children.values());
  }
  return [...found];
}

function filterByWordPrefixes(words: readonly string[], candidates: Entries, separator: RegExp): Entries {
  const matches: DictionaryEntry[] = [];
  for (const entry of candidates) {
    // Check for the letters first: splitting every candidate into words would take longer than a frame.
    const isPossible = words.every((word) => entry.keyword.includes(word));
    if (isPossible && hasWords(getSeparatedWords(entry.keyword, separator), words)) matches.push(entry);
    if (matches.length === MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW) break;
  }
  return matches;
}

/** Whether each typed word is the prefix of a different keyword word. */
function hasWords(keywordWords: readonly string[], typedWords: readonly string[]): boolean {
  const remaining = [...keywordWords];
  return typedWords.every((typed) => {
    const index = remaining.findIndex((word) => word.startsWith(typed));
    if (index >= 0) remaining.splice(index, 1);
    return index >= 0;
  });
}
