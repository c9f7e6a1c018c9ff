import { useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { FEATURE, type Feature } from '~/lists/organisation';
import { getLocalizedConstants } from '~/resources/constants';
import { organizedListLengthSelector } from '~/selectors/listPage';
import type { IAppState } from '~/state/state';
import { SheetScrollView } from '~/uikit/sheet/SheetScrollView';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { windowStyles } from '~/uikit/windowStyles';
import { BottomSheetSection } from './BottomSheetSection';
import { FilterByDaySection } from './FilterByDaySection';
import { footerHeight, OrgBottomSheetFooter } from './OrgBottomSheetFooter';
import { GroupingOptions, SortingOptions } from './providerOptions';

/** Of the window's height. */
export const organisationSheetHeight = 0.666;
const sectionsHeight = 0.55;

type Props = Partial<SheetContentProps> & {
  /** The one section that is open at first; left out, all are. */
  section?: Feature | undefined;
};

/** Every way of organising the list. A press changes the list at once; the sheet stays for the next one. */
export function OrganizationControlOptionsBottomSheet({ section, enableBottomSheetSwipe, close }: Props) {
  const styles = sized(useWindowDimensions());
  const hasFiltering = useSelector((state: IAppState) => featureStore().isOrgFeatureFilteringEnabledSelector(state));
  const hasGrouping = useSelector((state: IAppState) => featureStore().isOrgFeatureGroupingEnabledSelector(state));
  const { FILTER_BY, ORG_GROUP_LIST_BY, ORG_SORT_LIST_BY } = getLocalizedConstants();
  const isClosed = (feature: Feature) => section !== undefined && section !== feature;

  return (
    <View style={styles.sheet}>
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

const sized = windowStyles((_, { ofHeight }) => ({
  // What is left below the footer keeps its buttons clear of the home indicator.
  sheet: { flex: 1, paddingBottom: ofHeight(organisationSheetHeight - sectionsHeight - footerHeight) },
  sections: { flex: 1 },
}));
