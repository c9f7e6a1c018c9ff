/** Colours and measures that the pieces of the store selectors share. */
export const colors = {
  orange: '#fe8303',
  lightOrange: '#fef8f2',
  lightGray: '#cfd6d6',
  gray: '#939393',
  blue: '#004e70',
  link: '#007185',
  /** Leads out of the store. */
  warning: '#C45500',
} as const;

/** Where cards and fields begin. */
export const sideMargin = 16;
