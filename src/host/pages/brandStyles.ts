/** The chain's own colours and faces, for the pages that stand in place of the shopping list. */
export const COLORS = { mossGreen: '#387d88', black: '#2e2d2b' } as const;

/** The font files belong to the chain's app. */
export const FONTS = {
  CIRCULAR_STD_BOOK: 'CircularStd-Book',
  CIRCULAR_STD_BOLD: 'CircularStd-Bold',
  CIRCULAR_STD_MEDIUM: 'CircularStd-Medium',
  CIRCULAR_STD_BOOKITALIC: 'CircularStd-BookItalic',
} as const;
