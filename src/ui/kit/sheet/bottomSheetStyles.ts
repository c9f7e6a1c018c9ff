import { themed } from '~/resources/themed';

/** Height of a sheet's rows and of its title, with texts of the usual size. */
export const LIST_ROW_HEIGHT = 56;
export const LIST_ROW_PADDING_TOP = 18;

/** What the contents of the sheet have in common. */
export const bottomSheetStyles = themed((theme) => {
  const inset = { paddingVertical: 17, paddingStart: 21, paddingEnd: 17 };
  const header = {
    backgroundColor: theme.backgroundColor,
    borderBottomWidth: 1,
    borderBottomColor: theme.secondaryBorderColor,
  };
  const headerText = {
    // Room around the text, not within: there, browsers would show the beginning of a line that is cut off.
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
    /** For a row that has pictures beside its text. */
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
      // Less than the row's own, which it would make higher otherwise.
      lineHeight: 12,
      letterSpacing: 0.21,
    },
    dataSourceSeparator: { borderBottomWidth: 2, borderBottomColor: '#eeeeee' },
    itemBottomSheetHeaderView: headerRow,
    itemBottomSheetHeaderText: headerText,
    itemBottomSheetHeaderTextBesideLogo: { width: '80%' },
    // What does not fit beside the title stands below it.
    enterZipCodeHeaderView: { ...headerRow, flexWrap: 'wrap' },
    searchNearYouTextContainer: { minHeight: LIST_ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: 17 },
    searchNearYouTextStyle: { color: theme.clickableTextColor, fontSize: 14, lineHeight: 20 },
  };
});
