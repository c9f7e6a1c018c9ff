/** The font names on the phones. The chain has one font family, so all of these belong to it. */
export const Font = {
  fontFamily: {
    CORVANE_TESSEL: 'CircularStd-Book',
    CORVANE_TESSEL_REGULAR: 'CircularStd-Book',
    CORVANE_TESSEL_MEDIUM: 'CircularStd-Medium',
    CORVANE_TESSEL_BOLD: 'CircularStd-Bold',
    CORVANE_TESSEL_ITALIC: 'CircularStd-BookItalic',
    PELLUM_REGULAR_ITALIC: 'CircularStd-BookItalic',
  },
} as const;

const { fontFamily } = Font;

const common = {
  backgroundColor: 'white',
  backgroundColorSecondary: 'lightgrey',
  overlayBackgroundColor: 'black',
  sectionBackground: '#F7F7F7',
  bannerBackgroundColor: '#434343',
  bottomSheetUnderlayColor: '#DADADA',
  tooltipButtonBorderColor: '#bfbfbf',
  ellipseColor: '#999999',
  ellipseHighlightColor: 'white',
  fontFamily: fontFamily.CORVANE_TESSEL,
  fontFamilyRegular: fontFamily.CORVANE_TESSEL_REGULAR,
  fontFamilyMedium: fontFamily.CORVANE_TESSEL_MEDIUM,
  fontFamilyBold: fontFamily.CORVANE_TESSEL_BOLD,
  fontFamilyItalic: fontFamily.CORVANE_TESSEL_ITALIC,
  sectionColor: '#8B8B8B',
  secondaryTextColor: '#6c7778',
  borderColor: '#d4cfd9',
  shadowColor: '#CECDCD',
  secondaryBorderColor: '#eeeeee',
  primaryItemColor: '#4a4a4a',
  primaryStrikethroughColor: '#b6b6b6',
  leftSwipeBackgroundColor: '#40A92C',
  rightSwipeBackgroundColor: '#FF5C5C',
} as const;

const brand = '#387d88';
const text = '#373d3e';

const defaultTheme = {
  ...common,
  // Loud on purpose: shows that the host has not set its theme.
  headerColor: 'red',
  actionColor: 'red',
  secondaryHeaderColor: 'red',
  primaryTextColor: 'yellow',

  tooltipTextColor: brand,
  tooltipOverlayColor: 'rgba(0,0,0,0.5)',
  recommendationsTooltipTextColor: text,
  reminderBannerBackgroundColor: '#e6f8fc',
  secondaryFontFamilyItalic: fontFamily.PELLUM_REGULAR_ITALIC,
  blockBtnBackgroundColor: brand,
  blockBtnTextColor: 'white',
  yellowButtonColor: '#FFD814',
  roundedYellowBtnBackgroundColor: '#FFD814',
  roundedYellowBtnBorderColor: '#FCD200',
  toggleButtonOnTintColor: brand,
  clickableTextColor: brand,
  keywordImageTextColor: brand,
  rightSwipeTextColor: 'white',
  errorTextPrimaryColor: '#BB2C23',
  dealHighlightColor: '#7FDA69',
  pitchBlackColor: '#000000',
  inStockTextColor: '#69B440',
  outOfStockTextColor: '#B33636',
  aisleDetailsTextColor: '#6c7778',
  noResultsTextColor: '#6c7778',
  storeInfoCardTextColor: text,
  storeInfoCardBorderColor: '#d4cfd9',
  subscriptionTextColor: text,
  editSavedStoresSearchForZipCodeTextColor: brand,
  preferenceTitleTextColor: text,
  feedbackBackgroundColor: brand,
  feedbackTextColor: text,
  newItemBadgeColor: brand,
  sectionHeaderBackgroundColor: '#F7F7F7',
  textInputPlaceholderColor: '#767676',
  optionDefaultBorderColor: '#D5D9D9',
  optionHighlightedBorderColor: '#007185',
  optionHighlightedBackgroundColor: '#EDFDFF',
} as const;

/** Colors and font families, as React Native styles take them. */
export type Theme = Readonly<Record<keyof typeof defaultTheme, string>>;

export const DefaultTheme: Theme = defaultTheme;

/** The marketplace's own theme. */
export const CorvaneUITheme = {
  ...common,
  tooltipTextColor: '#00436B',
  headerColor: '#183b55',
  primaryTextColor: '#4790d9',
  actionColor: '#3c7fd6',
  secondaryHeaderColor: '#373d3e',
} satisfies Partial<Theme>;
