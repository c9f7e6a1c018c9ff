/** The beginning of a text. Of an emoji that stands on the border, no half stays behind. */
export const truncateText = (text: string, length: number): string =>
  text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '');
