import { themed } from '~/resources/themed';

/** Shared styles for the views of stores. */
export const storeStyles = themed((theme) => ({
  page: { flex: 1, backgroundColor: theme.backgroundColor },

  plainField: { marginTop: 15, marginHorizontal: 15 },
  centered: { textAlign: 'center' },
  sheetField: { marginTop: 20, marginHorizontal: 20 },
  back: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, paddingStart: 17 },
  besideTitle: { flexShrink: 1 },
  backText: { flexShrink: 1, paddingStart: 3, paddingEnd: 8 },

  message: {
    marginTop: 15,
    marginHorizontal: 35,
    color: theme.subscriptionTextColor,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  error: { color: theme.errorTextPrimaryColor },
  warning: {
    marginTop: 10,
    marginHorizontal: 20,
    color: theme.secondaryTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
  },
}));
