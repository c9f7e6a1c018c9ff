import { Image, type ImageStyle, Pressable, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { getImageManager } from '~/resources/current';
import type { ImageKey } from '~/resources/imageTypes';
import { themed } from '~/resources/themed';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { Text } from '~/ui/kit/text/Text';

type Props = {
  text?: string;
  icon: ImageKey;
  /** Deletes the item. `undefined` if the button only shows what a swipe does. */
  onButtonPress?: () => void;
  accessibilityLabel?: string;
  testID: string;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** A button next to or below a row, uncovered by a swipe. */
export function SwipeButton({ text, icon, onButtonPress, accessibilityLabel = text, testID, ...styleProps }: Props) {
  const content = (
    <View style={styles().content} aria-hidden>
      <Image source={{ uri: getImageManager().getImageUri(icon) }} style={[styles().icon, styleProps.iconStyle]} />
      {text && (
        // Larger text doesn't fit next to the row.
        <Text style={[styles().text, styleProps.textStyle]} maxFontSizeMultiplier={1.4}>
          {text}
        </Text>
      )}
    </View>
  );
  const pressHandlers = useIntendedPress(onButtonPress, { isFinal: true });
  const area = { style: [styles().area, styleProps.style], testID };
  if (!onButtonPress) return <View {...area}>{content}</View>;
  return (
    <Pressable {...area} role="button" accessibilityLabel={accessibilityLabel} {...pressHandlers}>
      {content}
    </Pressable>
  );
}

const styles = themed((theme) => ({
  area: { flexDirection: 'row' },
  content: { minHeight: 57, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 24, height: 24 },
  text: { marginTop: 2, color: theme.primaryItemColor, fontSize: 12, lineHeight: 16, letterSpacing: 0.21 },
}));
