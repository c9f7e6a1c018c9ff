import { memo, useEffect } from 'react';
import { Animated, Pressable } from 'react-native';
import { type FlashMessage, onFlashMessage } from '~/resources/notices';
import { themed } from '~/resources/themed';
import { announce } from '../announce';
import { Text } from '../text/Text';
import { useLatest } from '../useLatest';
import { elevated } from './elevated';
import { useFadingMessage } from './useFadingMessage';

const FADE_DURATION_MS = 200;
const VISIBLE_DURATION_MS = 4000;

/** Shows the messages of `showErrorMessage` and `showFlashMessage`. A tap hides them. */
export const FlashBanner = memo(function FlashBanner() {
  const { shown, opacity, show, hide } = useFadingMessage<FlashMessage>(FADE_DURATION_MS, VISIBLE_DURATION_MS);
  const latest = useLatest(shown);

  useEffect(() => {
    const showAndAnnounce = (message: FlashMessage, isNew: boolean) => {
      show(message);
      if (isNew) announce(message.text, 'high');
    };
    return onFlashMessage(showAndAnnounce, () => latest.current);
  }, [show, latest]);

  if (!shown) return null;
  return (
    <Animated.View style={[styles().banner, !shown.isError && styles().info, { opacity }]} role="alert">
      <Pressable style={styles().touchArea} onPress={hide}>
        <Text style={[styles().text, !shown.isError && styles().infoText]}>{shown.text}</Text>
      </Pressable>
    </Animated.View>
  );
});

const styles = themed((theme) => ({
  banner: {
    position: 'absolute',
    top: 0,
    width: '100%',
    backgroundColor: theme.bannerBackgroundColor,
    // Above toasts: the toast for a change may still be visible when the change fails.
    ...elevated(10_000),
  },
  touchArea: { paddingVertical: 16, paddingHorizontal: 40 },
  text: {
    color: theme.backgroundColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 20,
    textAlign: 'center',
  },
  info: { backgroundColor: theme.reminderBannerBackgroundColor },
  infoText: { color: theme.pitchBlackColor, fontFamily: theme.fontFamilyRegular, fontSize: 13, lineHeight: 18 },
}));
