/**
 * What the phone itself proposes for the text that is being typed. Each typed word must begin another word of a keyword,
 * in any order.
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

/** With "all-p", what has a word "all-p…" comes before what has the words "all…" and "p…". */
export async function searchPrefixStringAsync(text: string): Promise<Entries> {
  const exactMatches = SPECIAL_CHARACTERS_REGEX.test(text) ? findEntries(text, WHITE_SPACE_CHARACTER_REGEX) : [];
  const isEnough = exactMatches.length >= MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW;
  const splitMatches = isEnough ? [] : findEntries(text, SPECIAL_CHARACTERS_WITH_SPACE_REGEX);
  return [...new Set([...exactMatches, ...splitMatches])].slice(0, MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW);
}

function findEntries(text: string, separator: RegExp): Entries {
  // Backwards, so that a word comes before its own beginnings: these must leave it the word that it needs.
  const words = [...getSeparatedWords(text, separator)].sort().reverse();
  const [first] = words;
  if (first === undefined) return [];
  const suggestions = getAutocompleteSuggestions();
  const candidates = collectDictionaryIndexes(first, words.length).flatMap((index) => suggestions[index] ?? []);
  return words.length === 1 ? candidates : filterByWordPrefixes(words, candidates, separator);
}

function findPrefixNode(word: string): KeywordTrieNode {
  let node: KeywordTrieNode | undefined = getAutoCompleteDataStructure().root;
  for (let at = 0; node && at < word.length; at++) node = node.children.get(word.charAt(at));
  return node ?? emptyNode();
}

/** Short words first. A single word needs no more than are shown; with several, most candidates drop out again. */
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
    // Most do not even hold the letters: cutting all of them into words would take longer than a frame.
    const isPossible = words.every((word) => entry.keyword.includes(word));
    if (isPossible && hasWords(getSeparatedWords(entry.keyword, separator), words)) matches.push(entry);
    if (matches.length === MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW) break;
  }
  return matches;
}

/** Each typed word takes the first word that it begins, and nobody else can have that one. */
function hasWords(keywordWords: readonly string[], typedWords: readonly string[]): boolean {
  const left = [...keywordWords];
  return typedWords.every((typed) => {
    const at = left.findIndex((word) => word.startsWith(typed));
    if (at >= 0) left.splice(at, 1);
    return at >= 0;
  });
}
