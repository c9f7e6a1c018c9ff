/** The chain's colors and fonts, for its theme and for the shell's own pages. */
export const COLORS = { mossGreen: '#387d88', black: '#2e2d2b' } as const;

/** The chain's app contains the font files. */
export const FONTS = {
  CIRCULAR_STD_BOOK: 'CircularStd-Book',
  CIRCULAR_STD_BOLD: 'CircularStd-Bold',
  CIRCULAR_STD_MEDIUM: 'CircularStd-Medium',
  CIRCULAR_STD_BOOKITALIC: 'CircularStd-BookItalic',
} as const;
