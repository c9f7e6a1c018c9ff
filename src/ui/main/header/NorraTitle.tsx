/** The older header without a list switcher. Hosts can still choose it. */
import { Image, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager } from '~/resources/current';
import { currentListInfoSelector, currentListNameSelector } from '~/selectors/currentList';
import { Text } from '~/ui/kit/text/Text';
import { headerIconStyleName, mainPageHeaderStyles } from './mainPageHeaderStyles';

/**
 * `styles.logo` sets no top padding. It comes from the style that `headerIconStyleName` picks: 10
 * if both of its features are on, otherwise 17.
 */
export function NorraLogo() {
  const styles = mainPageHeaderStyles();
  const { getImageUri, getImageStyle } = getImageManager();
  return (
    <View style={[styles.logo, styles[useSelector(headerIconStyleName)]]}>
      <Image
        source={{ uri: getImageUri('NORRA_ICON_IMAGE') }}
        style={getImageStyle('NORRA_ICON_IMAGE', styles.logoImage)}
      />
    </View>
  );
}

/**
 * The default list shows a localized name instead of its stored one. While there is no current
 * list info, `isDefaultList` is `undefined`, so the value of `currentListNameSelector` is shown.
 */
export function NorraShoppingListText() {
  const styles = mainPageHeaderStyles();
  const isDefaultList = useSelector(currentListInfoSelector)?.defaultList;
  const listName = useSelector(currentListNameSelector);
  return (
    <View style={styles.title}>
      <Text style={styles.titleText} role="heading">
        {isDefaultList ? getLocalizedConstants().DEFAULT_LIST_NAME : listName}
      </Text>
    </View>
  );
}
