/** Separators between words. Apostrophes, commas and digits are part of a word. */
export const SPECIAL_CHARACTERS_REGEX = /[+()*\\/:?\-&.]+/;
export const SPECIAL_CHARACTERS_WITH_SPACE_REGEX = /[\s+()*\\/:?\-&.]+/;
export const WHITE_SPACE_CHARACTER_REGEX = /\s+/;

export const getSeparatedWords = (text: string, separator = SPECIAL_CHARACTERS_WITH_SPACE_REGEX): readonly string[] =>
  text
    .trim()
    .toLowerCase()
    .split(separator)
    .filter((word) => word !== '');

/** "milk" becomes "Milk". */
export function capitalize(text: string): string {
  const trimmed = text.trim();
  return trimmed.charAt(0).toUpperCase() + trimmed.slice(1);
}
