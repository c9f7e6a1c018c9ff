/** Colors and sizes shared by the views of the store selectors. */
export const colors = {
  orange: '#fe8303',
  lightOrange: '#fef8f2',
  lightGray: '#cfd6d6',
  gray: '#939393',
  blue: '#004e70',
  link: '#007185',
  /** For the link that leaves the in-store view. */
  warning: '#C45500',
} as const;

/** The horizontal margin of cards and fields. */
export const sideMargin = 16;
