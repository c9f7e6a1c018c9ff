/*
 * Shows an icon, a heading and a hint while the current list has no open items, and nothing
 * otherwise. Two facts choose the texts: whether the list is the default one, and whether the tour
 * points at the add button. On the default list the hint is plain text; on other lists it is a
 * button that opens the item field.
 */
import { memo } from 'react';
import { Pressable, View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { sectionListActiveListDataLengthSelector } from '~/selectors/items';
import type { IAppState } from '~/state/state';
import { openItemField } from '~/ui/items/addItem/itemField';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';

/**
 * Used for the text and for its touch target, which has to be computed from the same height.
 */
const HINT_LINE_HEIGHT = 20;

/** Shown above a list without open items. */
export const EmptyListIcon = memo(function EmptyListIcon() {
  const isEmpty = useSelector((state: IAppState) => sectionListActiveListDataLengthSelector(state) === 0);
  const isDefaultList = useSelector(isCurrentListDefaultListSelector);
  const isOnTour = useSelector((state: IAppState) => featureStore().isFTUXV2ShowingTooltipOnAddItemButton(state));
  // Must stay below the selectors: React needs the same hooks on each render, also when nothing is
  // shown.
  if (!isEmpty) return null;

  const texts = getLocalizedConstants();
  // Used for the default list only. During the tour, another list gets the tour's icon, but the
  // ordinary heading and the tappable hint.
  const hint = isOnTour ? texts.NSL_DISCOVERY_SUGGESTIONS : texts.NSL_EMPTY_LIST;
  return (
    <View style={styles().column}>
      <ImageIcon image={isOnTour ? 'EMPTY_LIST_ICON_V2' : 'EMPTY_LIST_ICON'} />
      <Text style={styles().heading} role="heading">
        {isOnTour && isDefaultList ? texts.NSL_LIST_ADD_YOUR_FIRST_ITEM : texts.NSL_LIST_IS_EMPTY}
      </Text>
      {isDefaultList ? (
        <Text style={styles().hint}>{hint}</Text>
      ) : (
        <Pressable style={touchTargetFor(HINT_LINE_HEIGHT)} accessibilityRole="button" onPress={openItemField}>
          <Text style={styles().hint}>{texts.CLICK_TO_ADD_ITEMS}</Text>
        </Pressable>
      )}
    </View>
  );
});

const styles = themed((theme) => ({
  column: { alignItems: 'center', paddingTop: 16, paddingBottom: 28, paddingHorizontal: 16 },
  heading: {
    marginTop: 15,
    color: theme.secondaryHeaderColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 18,
    lineHeight: 22,
    textAlign: 'center',
  },
  hint: {
    maxWidth: 270,
    marginTop: 6,
    color: theme.secondaryTextColor,
    lineHeight: HINT_LINE_HEIGHT,
    textAlign: 'center',
  },
}));
