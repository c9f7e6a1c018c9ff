import { memo, useEffect } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { themed } from '~/resources/themed';
import { announce } from '../announce';
import { Text } from '../text/Text';
import { useLatest } from '../useLatest';
import { messageBannerStyles } from './messageBannerStyles';

export type PlainBannerProps = {
  text: string;
  /** `viewStyle` and `textStyle` replace the default styles instead of extending them. */
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  onLoadTopBanner?: () => void;
  onUnLoadTopBanner?: () => void;
};

/** A banner without a timeout: it stays while its parent renders it. */
export const PlainBanner = memo(function PlainBanner({
  text,
  viewStyle,
  textStyle,
  onLoadTopBanner,
  onUnLoadTopBanner,
}: PlainBannerProps) {
  const listeners = useLatest({ onLoadTopBanner, onUnLoadTopBanner });
  useEffect(() => {
    listeners.current.onLoadTopBanner?.();
    return () => listeners.current.onUnLoadTopBanner?.();
  }, [listeners]);
  useEffect(() => announce(text), [text]);

  if (!text) return null;
  return (
    <View style={viewStyle ?? styles().banner} role="alert">
      <Text style={textStyle ?? messageBannerStyles().textBox}>{text}</Text>
    </View>
  );
});

const styles = themed((theme) => ({
  banner: {
    width: '100%',
    minHeight: 59,
    justifyContent: 'center',
    paddingVertical: 18,
    paddingHorizontal: 10,
    zIndex: 10,
    backgroundColor: theme.bannerBackgroundColor,
  },
}));
