import { ScrollView, TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { setActiveProvider } from '~/actions/organize/activeProvider';
import { SUBNAV_SUFFIX } from '~/lists/organization';
import type { OrgProvider } from '~/lists/providers';
import { getLocalizedConstants, getLocalizedString } from '~/resources/constants';
import { isActiveItemsInCurrentListSelector } from '~/selectors/items';
import { activeProvidersSelector } from '~/selectors/organization';
import { useAppDispatch } from '~/ui/kit/appStore';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { AnimatedCollapsibleRow } from '~/ui/kit/rows/AnimatedCollapsibleRow';
import { touchPaddingFor } from '~/ui/kit/touchTarget';
import { windowStyles } from '~/ui/kit/windowStyles';
import { withReportingBoundary } from '~/ui/kit/withReportingBoundary';
import type { SlotProps } from '~/ui/slots/slots';
import { OrgOption, subnavHeight } from './OrgOption';
import { openOrganizationControlOptions } from './openOrganizationControlOptions';

/** The bar above the list: chips for the current organization, and a button that opens the sheet to change it. */
function EnabledOrganizationOptions({ visible, onHeightChange }: SlotProps['EnabledOrganizationOptions']) {
  const styles = getStyles(useWindowDimensions());
  const dispatch = useAppDispatch();
  const hasOpenItems = useSelector(isActiveItemsInCurrentListSelector);
  const providers = useSelector(activeProvidersSelector).filter((provider) => provider.getShouldDisplayOnSubnav());
  return (
    // Remount the bar with the first item, so that it shows at once. If it unfolded, the suggestions would move away from
    // the finger.
    <AnimatedCollapsibleRow
      key={String(hasOpenItems)}
      visible={visible && hasOpenItems}
      onHeightChange={onHeightChange}
    >
      <View style={styles.bar}>
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.chips}>
          {providers.map((provider) => (
            <ProviderChip key={provider.type + SUBNAV_SUFFIX} provider={provider} />
          ))}
        </ScrollView>
        <TouchableOpacity
          style={styles.touchArea}
          accessibilityRole="button"
          accessibilityLabel={getLocalizedConstants().ORG_VIEWING_OPTION_ACCESSIBILITY_TEXT}
          onPress={() => dispatch(openOrganizationControlOptions())}
        >
          <View style={styles.open}>
            <ImageIcon image="ORGANIZATION_FEATURE_OPEN_BOTTOMSHEET_ICON" />
          </View>
        </TouchableOpacity>
      </View>
    </AnimatedCollapsibleRow>
  );
}

export const EnabledOrganizationOptionsWithErrorBoundary = withReportingBoundary(
  'EnabledOrganizationOptions',
  EnabledOrganizationOptions,
);

/** Tapping a filter removes it. Any other chip opens its section of the sheet. */
function ProviderChip({ provider }: { provider: OrgProvider }) {
  const styles = getStyles(useWindowDimensions());
  const dispatch = useAppDispatch();
  const { ORG_FEATURE_DISMISS_BUTTON, ORG_BUTTON_ACCESSIBILITY_TEXT } = getLocalizedConstants();
  const text = provider.textToBeDisplayedOnSubnav();
  const isFilter = provider.getShouldHighlightOnSubnav();
  const spoken = isFilter
    ? [text, ORG_FEATURE_DISMISS_BUTTON]
    : [text, getLocalizedString(provider.type), ORG_BUTTON_ACCESSIBILITY_TEXT];
  return (
    <OrgOption
      orgFeatureName={text}
      isHighlighted={isFilter}
      showCancel={isFilter}
      styles={styles.chip}
      accessibilityLabel={spoken.join('. ')}
      onPress={() =>
        dispatch(
          isFilter
            ? setActiveProvider('ORGANIZATION_FEATURE_FILTERING_CLEAR', provider)
            : openOrganizationControlOptions(provider.feature),
        )
      }
    />
  );
}

const getStyles = windowStyles((theme, { ofWidth, ofHeight }) => {
  const spaceBelow = 2 * touchPaddingFor(ofHeight(subnavHeight) - 1);
  return {
    bar: {
      flexDirection: 'row',
      minHeight: ofHeight(subnavHeight),
      // Keeps its shadow above the list.
      zIndex: 1,
      backgroundColor: theme.backgroundColor,
      borderBottomWidth: 1,
      borderBottomColor: theme.secondaryBorderColor,
      boxShadow: '0 1px 4px rgba(0, 0, 0, 0.06)',
    },
    chips: { alignItems: 'center', paddingHorizontal: ofWidth(0.037), paddingVertical: 6 },
    chip: { marginHorizontal: ofWidth(0.0106) },
    // Extend the touch area only downwards: above, the page clips it.
    touchArea: { paddingBottom: spaceBelow, marginBottom: -spaceBelow },
    open: {
      flex: 1,
      width: ofWidth(0.152),
      alignItems: 'center',
      justifyContent: 'center',
      borderStartWidth: 1,
      borderStartColor: theme.secondaryBorderColor,
    },
  };
});
