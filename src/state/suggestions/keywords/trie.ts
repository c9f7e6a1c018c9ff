/** The dictionary in the form in which it is searched letter by letter. */
import { type DictionaryEntry, readDictionary } from './dictionary';
import { getSeparatedWords, SPECIAL_CHARACTERS_REGEX } from './words';

/** Where the words with one beginning are found. */
export type KeywordTrieNode = {
  readonly children: Map<string, KeywordTrieNode>;
  /**
   * Places in the dictionary. First the ten entries that people most likely mean who have typed so far, then all others
   * of which this is a whole word.
   */
  readonly values: number[];
};

type Keywords = { readonly suggestions: readonly DictionaryEntry[]; readonly root: KeywordTrieNode };

let keywords: Keywords | undefined;

/** Made at the first search: whoever never types an item pays for none of it. */
const getKeywords = () => {
  keywords ??= buildKeywords();
  return keywords;
};

/** In alphabetical order, those that begin with a digit last. */
export const getAutocompleteSuggestions = () => getKeywords().suggestions;
export const getAutoCompleteDataStructure = () => ({ root: getKeywords().root });

/** As many as are shown at once. */
export const MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW = 10;

function buildKeywords(): Keywords {
  const { popular, others } = readDictionary();
  const suggestions = [...popular, ...others].sort(compareEntries);
  const indexes = new Map(suggestions.map(({ keyword }, index) => [keyword, index]));
  const root = emptyNode();
  // Whoever comes first stands first.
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
  for (let at = 0; at < word.length; at++) {
    const letter = word.charAt(at);
    let next = node.children.get(letter);
    if (!next) {
      next = emptyNode();
      node.children.set(letter, next);
    }
    node = next;
    const { values } = node;
    const isAmongFirst = values.length < MAX_ITEMS_TO_DISPLAY_IN_AUTOCOMPLETE_VIEW && !values.includes(index);
    if (isAmongFirst || at === word.length - 1) values.push(index);
  }
}

/** Who types "all-p" or "purpose" means "all-purpose flour" in both cases. */
function wordsOf(keyword: string): readonly string[] {
  const words = keyword.split(' ');
  return SPECIAL_CHARACTERS_REGEX.test(keyword) ? [...new Set([...words, ...getSeparatedWords(keyword)])] : words;
}

function compareEntries({ keyword: one }: DictionaryEntry, { keyword: other }: DictionaryEntry): number {
  const digits = Number(beginsWithDigit(one)) - Number(beginsWithDigit(other));
  return digits || (one < other ? -1 : 1);
}
const beginsWithDigit = (keyword: string) => keyword < 'a';
