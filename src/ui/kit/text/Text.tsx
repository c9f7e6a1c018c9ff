import { createContext, useContext } from 'react';
import type { TextProps } from 'react-native';
import { Text as PlatformText } from '~/platform/Text';
import { adaptStyleToScript } from '~/resources/scriptStyles';
import { themed } from '~/resources/themed';
import { MAX_TEXT_SCALE, spaceFactor, useTextSizeFactor } from './textSizeFactor';

const IsInsideText = createContext(false);

/**
 * All text of the screen goes through here: it has the theme's face, and follows the text size that the customer chose. A
 * limit of lines is that of English texts of the usual size.
 */
export function Text({ style, children, ...others }: TextProps) {
  const isInsideText = useContext(IsInsideText);
  const isPlain = typeof children === 'string' || typeof children === 'number';
  // Most texts have no limit, and a long list has many: they need not hear of the text size.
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
