import { Image, type ImageStyle, Pressable, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { getImageManager } from '~/resources/current';
import type { ImageKey } from '~/resources/imageTypes';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';

type Props = {
  text?: string;
  icon: ImageKey;
  /** Without it the button only shows what a swipe will do. */
  onButtonPress?: () => void;
  accessibilityLabel?: string;
  testID: string;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** Lies beside a row or below it, and is uncovered when the row is swiped. */
export function SwipeButton({ text, icon, onButtonPress, accessibilityLabel = text, testID, ...styleProps }: Props) {
  const content = (
    <View style={styles().content} aria-hidden>
      <Image source={{ uri: getImageManager().getImageUri(icon) }} style={[styles().icon, styleProps.iconStyle]} />
      {text && (
        // Beside the row there is room for so much.
        <Text style={[styles().text, styleProps.textStyle]} maxFontSizeMultiplier={1.4}>
          {text}
        </Text>
      )}
    </View>
  );
  const area = { style: [styles().area, styleProps.style], testID };
  if (!onButtonPress) return <View {...area}>{content}</View>;
  return (
    <Pressable {...area} role="button" accessibilityLabel={accessibilityLabel} onPress={onButtonPress}>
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
