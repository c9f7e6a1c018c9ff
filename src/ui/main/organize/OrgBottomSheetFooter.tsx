import { TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { orgFeatureResetFilterAction } from '~/actions/organize/sorting';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { orgFilterActiveSelector } from '~/state/preference';
import { useAppDispatch } from '~/ui/kit/appStore';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { windowStyles } from '~/ui/kit/windowStyles';
import { ORG_OPTION_ACTIVE_OPACITY } from './OrgOption';

/** A share of the window's height, like the heights below. */
export const footerHeight = 0.0899;
const buttonHeight = 0.043;
/** The free space below the buttons, minus a narrow margin. */
export const spaceBelowButtons = (footerHeight - buttonHeight) / 2 - 0.01;

/** The button that closes the sheet, with the number of matching items, and the one that clears the filters. */
export function OrgBottomSheetFooter({ onDismiss, number }: { onDismiss: () => void; number: number }) {
  const styles = getStyles(useWindowDimensions());
  const dispatch = useAppDispatch();
  const hasFilter = useSelector(orgFilterActiveSelector);
  const { CLEAR_FILTERS, BUTTON_ACCESSIBILITY_TEXT, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE } = getLocalizedConstants();
  const message = number === 1 ? 'showResult' : 'showResults';
  const results = getLocalizationManager().getLocalizedStrings(message, { number: String(number) });
  return (
    <View style={styles.footer}>
      <TouchableOpacity
        style={styles.touchArea}
        activeOpacity={ORG_OPTION_ACTIVE_OPACITY}
        accessibilityRole="button"
        accessibilityLabel={`${results}. ${BUTTON_ACCESSIBILITY_TEXT} ${ACCESSIBILITY_DOUBLE_TAP_ACTIVATE}`}
        onPress={onDismiss}
      >
        <View style={[styles.button, styles.results]}>
          <Text style={styles.resultsText}>{results}</Text>
        </View>
      </TouchableOpacity>
      {hasFilter && (
        <TouchableOpacity
          style={styles.touchArea}
          activeOpacity={ORG_OPTION_ACTIVE_OPACITY}
          accessibilityRole="button"
          accessibilityLabel={[CLEAR_FILTERS, BUTTON_ACCESSIBILITY_TEXT, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE].join('. ')}
          onPress={() => dispatch(orgFeatureResetFilterAction())}
        >
          <View style={styles.button}>
            <Text style={styles.text}>{CLEAR_FILTERS}</Text>
          </View>
        </TouchableOpacity>
      )}
    </View>
  );
}

const getStyles = windowStyles((theme, { ofHeight }) => {
  const text = { fontSize: 12, lineHeight: 16, textAlign: 'center' } as const;
  return {
    footer: {
      flexDirection: 'row-reverse',
      flexWrap: 'wrap',
      alignContent: 'center',
      alignItems: 'center',
      gap: 12,
      minHeight: ofHeight(footerHeight),
      paddingHorizontal: ofHeight(0.0426),
      paddingVertical: 6,
      borderTopWidth: 1,
      borderTopColor: theme.secondaryBorderColor,
    },
    touchArea: { flexShrink: 1, ...touchTargetFor(44, ofHeight(buttonHeight)) },
    button: {
      justifyContent: 'center',
      minHeight: ofHeight(buttonHeight),
      paddingHorizontal: 17,
      paddingVertical: 4,
      borderWidth: 1,
      borderRadius: 6,
      borderColor: '#D5D9D9',
    },
    results: { borderColor: '#007185', backgroundColor: '#007185' },
    text: { ...text, color: theme.secondaryHeaderColor },
    resultsText: { ...text, color: 'white' },
  };
});
