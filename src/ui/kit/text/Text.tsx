import { createContext, useContext } from 'react';
import type { TextProps } from 'react-native';
import { Text as PlatformText } from '~/platform/Text';
import { adaptStyleToScript } from '~/resources/scriptStyles';
import { themed } from '~/resources/themed';
import { MAX_TEXT_SCALE, spaceFactor, useTextSizeFactor } from './textSizeFactor';

const IsInsideText = createContext(false);

/**
 * Use it for all text on the screen: it sets the theme's font and follows the customer's text size. `numberOfLines` is
 * meant for English text of the default size, and grows for larger text.
 */
export function Text({ style, children, ...others }: TextProps) {
  const isInsideText = useContext(IsInsideText);
  const isPlain = typeof children === 'string' || typeof children === 'number';
  // Only texts with a line limit subscribe to the text size: most have none, and long lists have many.
  const TextComponent = others.numberOfLines ? LimitedText : PlatformText;
  return (
    <TextComponent
      maxFontSizeMultiplier={MAX_TEXT_SCALE}
      {...others}
      style={adaptStyleToScript(isInsideText ? style : [styles().text, style])}
    >
      {isInsideText || isPlain ? children : <IsInsideText value={true}>{children}</IsInsideText>}
    </TextComponent>
  );
}

function LimitedText({ numberOfLines = 1, ...text }: TextProps) {
  const largest = text.allowFontScaling === false ? 1 : (text.maxFontSizeMultiplier ?? MAX_TEXT_SCALE);
  return <PlatformText {...text} numberOfLines={Math.ceil(numberOfLines * spaceFactor(useTextSizeFactor(largest)))} />;
}

const styles = themed((theme) => ({
  text: { color: theme.primaryItemColor, fontFamily: theme.fontFamilyRegular, fontSize: 14 },
}));
