import { TouchableOpacity, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLocalizedConstants } from '~/resources/constants';
import { allListsSelector } from '~/sdk/state/list';
import { currentListInfoSelector } from '~/selectors/currentList';
import { getDisplayedListName } from '~/selectors/listNames';
import type { IAppState } from '~/state/state';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { Text } from '~/ui/kit/text/Text';
import { windowStyles } from '~/ui/kit/windowStyles';
import { titleEdge } from '../pageInset';
import { listsSheetHeight, ShoppingListsBottomSheet } from './ShoppingListsBottomSheet';

/** The current list's name. If there are several lists, a tap opens the list switcher. */
export function ShoppingListDropdown() {
  const window = useWindowDimensions();
  const styles = getStyles(window);
  const title = useSelector((state: IAppState) => getDisplayedListName(currentListInfoSelector(state)));
  const listCount = useSelector((state: IAppState) => allListsSelector(state).size);
  const hasSeveralLists = listCount > 1;
  const { SHOPPING_LIST_DROPDOWN_ACCESSIBILITY_TEXT, HEADING_ACCESSIBILITY_TEXT } = getLocalizedConstants();
  const spoken = hasSeveralLists ? SHOPPING_LIST_DROPDOWN_ACCESSIBILITY_TEXT : HEADING_ACCESSIBILITY_TEXT;
  const commonProps = {
    style: styles.title,
    accessible: true,
    accessibilityRole: hasSeveralLists ? 'button' : 'header',
    accessibilityLabel: `${title}. ${spoken}`,
  } as const;
  const text = (
    <Text style={styles.text} numberOfLines={2} maxFontSizeMultiplier={getMaxTextScale(window.width)}>
      {title}
    </Text>
  );

  // Not a disabled button: screen readers would call the heading unavailable.
  if (listCount === 1) return <View {...commonProps}>{text}</View>;
  return (
    <TouchableOpacity {...commonProps} onPress={openListsSheet}>
      {text}
      {hasSeveralLists && <ImageIcon image="DROPDOWN_CARET" styles={styles.caret} />}
    </TouchableOpacity>
  );
}

/**
 * On the narrowest phones, a long word such as "Einkaufsliste" would break at 1.5 times the size. Never returns less than
 * 1, which React Native would treat as no limit.
 */
const getMaxTextScale = (windowWidth: number) => Math.max(1, Math.min(1.5, windowWidth / 250));

const openListsSheet = () =>
  bottomSheetManager.renderBottomSheet(<ShoppingListsBottomSheet />, {
    ingressType: 'mainPageHeader',
    initialPosition: listsSheetHeight,
    finalPosition: listsSheetHeight,
  });

const getStyles = windowStyles((theme, { ofWidth, ofHeight }) => ({
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center', // In low windows, the buttons next to it are taller.
    flexShrink: 1,
    minWidth: ofWidth(0.413),
    maxWidth: ofWidth(0.8),
    paddingTop: ofHeight(0.0148),
    paddingStart: ofWidth(titleEdge),
    paddingBottom: ofHeight(0.0197),
    paddingEnd: ofWidth(0.0427),
  },
  text: {
    flexShrink: 1,
    color: theme.headerColor,
    fontFamily: theme.fontFamilyMedium,
    fontSize: 22,
    lineHeight: 26,
  },
  caret: { marginStart: 8 },
}));
