import { themed } from '~/resources/themed';

/** The height of a sheet's rows and title with text of the default size. */
export const LIST_ROW_HEIGHT = 56;
export const LIST_ROW_PADDING_TOP = 18;

/** Shared styles for the sheet's contents. */
export const bottomSheetStyles = themed((theme) => {
  const inset = { paddingVertical: 17, paddingStart: 21, paddingEnd: 17 };
  const header = {
    backgroundColor: theme.backgroundColor,
    borderBottomWidth: 1,
    borderBottomColor: theme.secondaryBorderColor,
  };
  const headerText = {
    // Use a margin: in a padding, browsers would show the top of the next, cut-off line.
    marginVertical: 17,
    paddingStart: 21,
    paddingEnd: 17,
    color: theme.secondaryHeaderColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 18,
    lineHeight: 22,
  };
  const headerRow = { ...header, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' } as const;

  return {
    bottomSheetHeaderView: header,
    bottomSheetHeaderText: headerText,
    /** For a row with images next to its text. */
    bottomSheetRow: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: LIST_ROW_HEIGHT,
      borderBottomWidth: 0.5,
      borderBottomColor: theme.secondaryBorderColor,
    },
    bottomSheetRowText: {
      ...inset,
      color: theme.secondaryHeaderColor,
      fontFamily: theme.fontFamilyRegular,
      fontSize: 16,
      lineHeight: 20,
    },
    bottomSheetRowDetailText: {
      marginStart: 10,
      fontFamily: theme.fontFamilyItalic,
      fontSize: 10,
      // Smaller than the row's line height: otherwise it would make the row higher.
      lineHeight: 12,
      letterSpacing: 0.21,
    },
    dataSourceSeparator: { borderBottomWidth: 2, borderBottomColor: '#eeeeee' },
    itemBottomSheetHeaderView: headerRow,
    itemBottomSheetHeaderText: headerText,
    itemBottomSheetHeaderTextBesideLogo: { width: '80%' },
    // Wrap the link below the title if it doesn't fit next to it.
    enterZipCodeHeaderView: { ...headerRow, flexWrap: 'wrap' },
    searchNearYouTextContainer: { minHeight: LIST_ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: 17 },
    searchNearYouTextStyle: { color: theme.clickableTextColor, fontSize: 14, lineHeight: 20 },
  };
});
