import { PixelRatio, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { FEATURE, type Feature } from '~/lists/organization';
import { useInsets } from '~/platform/insets';
import { getLocalizedConstants } from '~/resources/constants';
import { organizedListLengthSelector } from '~/selectors/listPage';
import type { IAppState } from '~/state/state';
import { SheetScrollView } from '~/ui/kit/sheet/SheetScrollView';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { BottomSheetSection } from './BottomSheetSection';
import { FilterByDaySection } from './FilterByDaySection';
import { footerHeight, OrgBottomSheetFooter, spaceBelowButtons } from './OrgBottomSheetFooter';
import { GroupingOptions, SortingOptions } from './providerOptions';

/** A share of the window's height. */
export const organizationSheetHeight = 0.666;
/** The space below the footer. The sections above it take 0.55. */
const belowFooter = organizationSheetHeight - 0.55 - footerHeight;

type Props = Partial<SheetContentProps> & {
  /** The only section that is expanded at first. `undefined`: all are. */
  section?: Feature | undefined;
};

/** The organization sheet. Each choice changes the list at once, and the sheet stays open for the next one. */
export function OrganizationControlOptionsBottomSheet({ section, enableBottomSheetSwipe, close }: Props) {
  const { height } = useWindowDimensions();
  // Android's navigation bar can be higher than the space below the footer.
  const below = Math.max(belowFooter * height, useInsets().bottom - spaceBelowButtons * height);
  const hasFiltering = useSelector((state: IAppState) => featureStore().isOrgFeatureFilteringEnabledSelector(state));
  const hasGrouping = useSelector((state: IAppState) => featureStore().isOrgFeatureGroupingEnabledSelector(state));
  const { FILTER_BY, ORG_GROUP_LIST_BY, ORG_SORT_LIST_BY } = getLocalizedConstants();
  const isClosed = (feature: Feature) => section !== undefined && section !== feature;

  return (
    <View style={[styles.sheet, { paddingBottom: PixelRatio.roundToNearestPixel(below) }]}>
      <SheetScrollView style={styles.sections} enableBottomSheetSwipe={enableBottomSheetSwipe}>
        {hasFiltering && (
          <BottomSheetSection title={FILTER_BY} shouldCollapse={isClosed(FEATURE.FILTERING)}>
            <FilterByDaySection />
          </BottomSheetSection>
        )}
        {hasGrouping && (
          <BottomSheetSection title={ORG_GROUP_LIST_BY} shouldCollapse={isClosed(FEATURE.GROUPING)}>
            <GroupingOptions />
          </BottomSheetSection>
        )}
        <BottomSheetSection title={ORG_SORT_LIST_BY} shouldCollapse={isClosed(FEATURE.SORTING)}>
          <SortingOptions />
        </BottomSheetSection>
      </SheetScrollView>
      <OrgBottomSheetFooter onDismiss={() => void close?.()} number={useSelector(organizedListLengthSelector)} />
    </View>
  );
}

const styles = StyleSheet.create({ sheet: { flex: 1 }, sections: { flex: 1 } });
