/** The bars and separators of the list. */
import { useContext } from 'react';
import { PixelRatio, View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { SECTION, type Section } from '~/lists/sections';
import { themed } from '~/resources/themed';
import { listDataSelector } from '~/selectors/listPage';
import type { IAppState } from '~/state/state';
import { useAppStore } from '~/ui/kit/appStore';
import { SectionHeader as BaseSectionHeader } from '~/ui/kit/sections/SectionHeader';
import { TESTID } from '~/ui/kit/testIds';
import { CompletedSectionContext } from './completedSection';

export const isCardDesignSelector = (state: IAppState) => featureStore().isListItemCardDesignEnabled(state);

export function SectionHeader({ section }: { section: Section }) {
  const { isCompletedSectionExpanded, toggleCompletedHandler } = useContext(CompletedSectionContext);
  const isClosed = section.title === SECTION.COMPLETE_SECTION && !isCompletedSectionExpanded;
  return (
    <>
      <BaseSectionHeader
        section={section}
        isSectionExpanded={isCompletedSectionExpanded}
        toggleSectionExpandedHandler={toggleCompletedHandler}
        isListItemCardDesignEnabled={useSelector(isCardDesignSelector)}
      />
      {isClosed && <View testID={TESTID.COMPLETED_SECTION_SEPARATOR} />}
    </>
  );
}

/** The line between two items; cards have none. Doesn't subscribe to the state, because there is one for each row. */
export function ItemSeparator() {
  const { getState } = useAppStore();
  return !isCardDesignSelector(getState()) && <View style={styles().line} testID={TESTID.LIST_ITEMS_SEPARATOR} />;
}

/** The line above the first item, if no section bar is there. */
export function ListHeader() {
  const hasLine = useSelector((state: IAppState) => {
    const [first] = listDataSelector(state);
    return first !== undefined && !first.title && first.data.length > 0;
  });
  return hasLine && <ItemSeparator />;
}

const styles = themed((theme) => ({
  // A border instead of a height: some browsers skip every second box that is this low.
  line: {
    marginHorizontal: 16,
    borderTopWidth: PixelRatio.roundToNearestPixel(0.5),
    borderTopColor: theme.borderColor,
  },
}));
