import { memo, useEffect } from 'react';
import { Animated, Pressable } from 'react-native';
import { type FlashMessage, onFlashMessage, showErrorMessage, showFlashMessage } from '~/resources/notices';
import { themed } from '~/resources/themed';
import { announce } from '../announce';
import { Text } from '../Text';
import { useLatest } from '../useLatest';
import { raised } from './raised';
import { useFading } from './useFading';

const fadeTime = 200;
const stayTime = 4000;

/** Where `showErrorMessage` and `showFlashMessage` tell the customer something. A press takes the message away. */
export const FlashBanner = memo(function FlashBanner() {
  const { shown, opacity, show, hide } = useFading<FlashMessage>(fadeTime, stayTime);
  const latest = useLatest(shown);

  useEffect(() => {
    const leave = onFlashMessage((message) => {
      show(message);
      announce(message.text);
    });
    return () => {
      leave();
      // A layer that closes at once leaves the message to the page below it.
      const { text, isError } = latest.current ?? {};
      if (text) (isError ? showErrorMessage : showFlashMessage)(text);
    };
  }, [show, latest]);

  if (!shown) return null;
  return (
    <Animated.View style={[styles().banner, !shown.isError && styles().news, { opacity }]} role="alert">
      <Pressable style={styles().touchArea} onPress={hide}>
        <Text style={[styles().text, !shown.isError && styles().newsText]}>{shown.text}</Text>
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
    // Over toasts: when a change fails, the one that told of it may still show.
    ...raised(10_000),
  },
  touchArea: { paddingVertical: 16, paddingHorizontal: 40 },
  text: {
    color: theme.backgroundColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 20,
    textAlign: 'center',
  },
  news: { backgroundColor: theme.reminderBannerBackgroundColor },
  newsText: { color: theme.pitchBlackColor, fontFamily: theme.fontFamilyRegular, fontSize: 13, lineHeight: 18 },
}));
