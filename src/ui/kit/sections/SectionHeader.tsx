import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { SECTION, type Section } from '~/lists/sections';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { TESTID } from '~/ui/kit/testIds';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { TooltipIcon } from './TooltipIcon';

export const RECOMMENDATIONS_SECTION = 'POPULAR LIST ITEMS';
export const SUGGESTED_FOR_YOU = 'SUGGESTED FOR YOU';

type Props = {
  section: Section<unknown>;
  isSectionExpanded: boolean;
  toggleSectionExpandedHandler: () => void;
  /** `true` for personalized recommendations: an icon then explains where they come from. */
  showTooltip?: boolean;
  tooltipText?: string | undefined;
  isListItemCardDesignEnabled: boolean;
};

/** The bar above a section. It collapses and expands the sections of completed items and of recommendations. */
export const SectionHeader = memo(function SectionHeader({ section, isListItemCardDesignEnabled, ...props }: Props) {
  const { isSectionExpanded, toggleSectionExpandedHandler, showTooltip = false, tooltipText } = props;
  const { ACCESSIBILITY_BUTTON, DOUBLE_TAP_TO_COLLAPSE, DOUBLE_TAP_TO_EXPAND } = getLocalizedConstants();
  const variantStyles = isListItemCardDesignEnabled ? cardStyles() : barStyles();
  const label = getToggleLabel(section, showTooltip);
  const pressHandlers = useIntendedPress(label === undefined ? undefined : toggleSectionExpandedHandler);
  if (label === undefined) {
    return (
      // Can't be pressed, but takes taps that were meant for a row in its place.
      <Pressable style={variantStyles.header} accessible={false} tabIndex={-1} {...pressHandlers}>
        <Text style={variantStyles.text} role="heading">
          {section.title}
        </Text>
      </Pressable>
    );
  }

  const hint = isSectionExpanded ? DOUBLE_TAP_TO_COLLAPSE : DOUBLE_TAP_TO_EXPAND;
  const cardStyle = section.title === SECTION.COMPLETE_SECTION ? cardStyles().completed : cardStyles().recommendations;
  return (
    <View style={[variantStyles.header, isListItemCardDesignEnabled && cardStyle, styles.row]}>
      {/* A sibling of the label: phones can't focus a button, here the icon, inside another button. */}
      <Pressable
        style={styles.pressArea}
        accessibilityRole="button"
        accessibilityLabel={`${label} - ${ACCESSIBILITY_BUTTON} - ${hint}`}
        aria-expanded={isSectionExpanded}
        testID={TESTID.TOGGLE_SECTION_HEADER}
        {...pressHandlers}
      />
      <View style={styles.label} pointerEvents="box-none">
        {/* Wrapped in a view: on Android, a text captures touches even with `pointerEvents: 'none'`. */}
        <View style={[styles.labelText, styles.untouchable]}>
          <Text style={variantStyles.text} allowFontScaling={false} aria-hidden>
            {label}
          </Text>
        </View>
        {showTooltip && <TooltipIcon tooltip={tooltipText ?? ''} />}
      </View>
      <ImageIcon image={isSectionExpanded ? 'CARET_UP' : 'CARET_DOWN'} styles={styles.untouchable} />
    </View>
  );
});

/** `undefined` for a section that can't be collapsed. */
function getToggleLabel({ title, data }: Section<unknown>, isPersonalized: boolean): string | undefined {
  const { ITEM_COMPLETED, POPULAR_LIST_ITEMS } = getLocalizedConstants();
  if (title === SECTION.COMPLETE_SECTION) return `${toUpperCase(ITEM_COMPLETED)} (${data.length})`;
  if (title !== RECOMMENDATIONS_SECTION) return undefined;
  return isPersonalized ? SUGGESTED_FOR_YOU : toUpperCase(POPULAR_LIST_ITEMS);
}

export const toUpperCase = (text: string): string =>
  text.toLocaleUpperCase(getLocalizationManager().getCurrentLocale().replace('_', '-'));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', paddingEnd: 15 },
  // The bar may be lower than the minimum touch size.
  pressArea: { ...StyleSheet.absoluteFill, ...touchTargetFor(44, 30) },
  label: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  labelText: { flexShrink: 1 },
  untouchable: { pointerEvents: 'none' },
});

const barStyles = themed((theme) => ({
  header: {
    minHeight: 32,
    justifyContent: 'center',
    padding: 6,
    paddingStart: 16,
    backgroundColor: theme.sectionBackground,
  },
  text: { color: theme.sectionColor, fontFamily: theme.fontFamily, fontSize: 16, lineHeight: 20 },
}));

const cardWithTopLine = {
  marginHorizontal: 16,
  paddingStart: 0,
  borderTopWidth: 1,
  borderTopColor: '#D5D9D9',
  paddingTop: 5,
};
const cardStyles = themed((theme) => ({
  header: { minHeight: 20, justifyContent: 'center', paddingStart: 16, paddingTop: 8, paddingBottom: 4 },
  text: { color: theme.storeInfoCardTextColor, fontFamily: theme.fontFamily, fontSize: 13, lineHeight: 18 },
  completed: { ...cardWithTopLine, marginTop: 15 },
  recommendations: { ...cardWithTopLine, marginTop: 5 },
}));
