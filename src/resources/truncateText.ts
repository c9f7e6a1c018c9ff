/** Cuts the text to `length`, without leaving half an emoji at its end. */
export const truncateText = (text: string, length: number): string =>
  text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '');
