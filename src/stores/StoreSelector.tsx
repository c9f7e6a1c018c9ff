import { TouchableOpacity } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { themed } from '~/resources/themed';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { linkTextSelector } from '~/selectors/shopping/storeLink';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/uikit/appStore';
import { ImageIcon } from '~/uikit/ImageIcon';
import { Text } from '~/uikit/Text';
import { TESTID } from '~/uikit/testIds';
import { openStoreChoice } from './openStoreSheet';

/** The line above the customer's own list that names the store, and leads to the others. */
export function StoreSelector() {
  const dispatch = useAppDispatch();
  const linkText = useSelector(linkTextSelector);
  if (!useSelector(isStoreLinkShownSelector)) return null;
  return <DefaultStoreSelectionLink linkText={linkText} onOpenUpStoreSelector={() => dispatch(openStoreChoice())} />;
}

function isStoreLinkShownSelector(state: IAppState): boolean {
  const features = featureStore();
  const isOffered =
    (features.isTreskIntegrationEnabledSelector(state) && features.isFastPathFeatureSupported(state)) ||
    features.isStoreSelectorEnabledSelector(state);
  const hasBar = features.isOrderMyGroceryEnabledSelector(state) || features.isStatusAwareStoreSelectorLaunched(state);
  return isOffered && !hasBar && isCurrentListDefaultListSelector(state);
}

type LinkProps = { linkText: string; onOpenUpStoreSelector: () => void };

export const DefaultStoreSelectionLink = ({ linkText, onOpenUpStoreSelector }: LinkProps) => (
  <TouchableOpacity
    style={styles().link}
    accessibilityRole="button"
    testID={TESTID.STORE_SELECTION_LINK}
    onPress={onOpenUpStoreSelector}
  >
    <ImageIcon image="ICON_LOCATION" />
    <Text style={styles().text} numberOfLines={1}>
      {linkText}
    </Text>
  </TouchableOpacity>
);

const styles = themed((theme) => ({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingHorizontal: 14,
    borderTopWidth: 1,
    borderTopColor: theme.borderColor,
  },
  text: { flexShrink: 1, paddingStart: 14, color: theme.clickableTextColor, fontSize: 15, lineHeight: 20 },
}));
