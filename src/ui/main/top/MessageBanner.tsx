import { useEffect } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLocalizedConstants } from '~/resources/constants';
import { themed } from '~/resources/themed';
import { useRelativeTime } from '~/resources/useRelativeTime';
import { listLastRefreshSelector } from '~/selectors/currentList';
import { announce } from '~/ui/kit/announce';
import { BannerMinHeight } from '~/ui/kit/banners/messageBannerStyles';
import { Text } from '~/ui/kit/text/Text';

/** The offline bar. Says how old the list on the screen is. */
export function MessageBanner() {
  const { POOR_CONNECTION, ITEM_UPDATED } = getLocalizedConstants();
  const updated = useRelativeTime(useSelector(listLastRefreshSelector) || Date.now());
  // Leave out the time: it changes every minute.
  useEffect(() => announce(POOR_CONNECTION), [POOR_CONNECTION]);
  return (
    <View style={styles().bar} role="status">
      <Text style={styles().text}>{`${POOR_CONNECTION}. ${ITEM_UPDATED} ${updated}.`}</Text>
    </View>
  );
}

const styles = themed((theme) => ({
  bar: {
    minHeight: BannerMinHeight,
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 16,
    backgroundColor: theme.bannerBackgroundColor,
  },
  text: {
    color: theme.backgroundColor,
    fontFamily: theme.fontFamilyMedium,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
}));
