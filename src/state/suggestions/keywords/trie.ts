/** The keyword dictionary as a trie, for the completions of the add-item field. */
import { type DictionaryEntry, readDictionary } from './dictionary';
import { getSeparatedWords, SPECIAL_CHARACTERS_REGEX } from './words';

/** The keywords that contain a word with one prefix. */
export type KeywordTrieNode = {
  readonly children: Map<string, KeywordTrieNode>;
  /**
   * Indexes into the suggestions: first the ten most likely keywords for this prefix, then all others that contain it
   * as a whole word.
   */
  readonly values: number[];
};

type Keywords = { readonly suggestions: readonly DictionaryEntry[]; readonly root: KeywordTrieNode };

let keywords: Keywords | undefined;

/** Built at the first search, so that it doesn't slow down start-up. */
const getKeywords = () => {
  keywords ??= buildKeywords();
  return keywords;
};

/** Sorted alphabetically, with keywords that begin with a digit last. */
export const getAutocompleteSuggestions = () => getKeywords().suggestions;
export const getAutoCompleteDataStructure = () => ({ root: getKeywords().root });

export const MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW = 10;

function buildKeywords(): Keywords {
  const { popular, others } = readDictionary();
  const suggestions = [...popular, ...others].sort(compareEntries);
  const indexes = new Map(suggestions.map(({ keyword }, index) => [keyword, index]));
  const root = emptyNode();
  // A node keeps its first ten keywords, so insert the most likely ones first.
  for (const entries of [popular, others]) {
    const words = entries.map(({ keyword }) => ({
      keyword,
      index: indexes.get(keyword) ?? 0,
      words: wordsOf(keyword),
    }));
    for (const isBeginning of [true, false]) {
      for (const { keyword, index, words: own } of words) {
        for (const word of own) if (keyword.startsWith(word) === isBeginning) insertWord(root, word, index);
      }
    }
  }
  return { suggestions, root };
}

export const emptyNode = (): KeywordTrieNode => ({ children: new Map(), values: [] });

function insertWord(root: KeywordTrieNode, word: string, index: number) {
  let node = root;
  for (let position = 0; position < word.length; position++) {
    const letter = word.charAt(position);
    let next = node.children.get(letter);
    if (!next) {
      next = emptyNode();
      node.children.set(letter, next);
    }
    node = next;
    const { values } = node;
    const isAmongFirst = values.length < MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW && !values.includes(index);
    if (isAmongFirst || position === word.length - 1) values.push(index);
  }
}

/** Splits "all-purpose flour" also at the hyphen: both "all-p" and "purpose" must find it. */
function wordsOf(keyword: string): readonly string[] {
  const words = keyword.split(' ');
  return SPECIAL_CHARACTERS_REGEX.test(keyword) ? [...new Set([...words, ...getSeparatedWords(keyword)])] : words;
}

function compareEntries({ keyword: one }: DictionaryEntry, { keyword: other }: DictionaryEntry): number {
  const digits = Number(beginsWithDigit(one)) - Number(beginsWithDigit(other));
  return digits || (one < other ? -1 : 1);
}
const beginsWithDigit = (keyword: string) => keyword < 'a';
