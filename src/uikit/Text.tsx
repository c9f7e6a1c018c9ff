import { createContext, useContext } from 'react';
import type { TextProps } from 'react-native';
import { Text as PlatformText } from '~/platform/Text';
import { inScript } from '~/resources/scripts';
import { themed } from '~/resources/themed';
import { largestTextScale, roomFor, useTextSize } from './textSize';

const IsInsideText = createContext(false);

/**
 * All text of the screen goes through here: it has the theme's face, and follows the text size that the customer chose. A
 * limit of lines is that of English texts of the usual size.
 */
export const Text = ({ numberOfLines, ...text }: TextProps) =>
  numberOfLines ? <LimitedText {...text} numberOfLines={numberOfLines} /> : <AnyText {...text} />;

function LimitedText({ numberOfLines, ...text }: TextProps & { numberOfLines: number }) {
  const largest = text.allowFontScaling === false ? 1 : (text.maxFontSizeMultiplier ?? largestTextScale);
  return <AnyText {...text} numberOfLines={Math.ceil(numberOfLines * roomFor(useTextSize(largest)))} />;
}

function AnyText({ style, children, ...others }: TextProps) {
  const isInsideText = useContext(IsInsideText);
  const isPlain = typeof children === 'string' || typeof children === 'number';
  return (
    <PlatformText
      maxFontSizeMultiplier={largestTextScale}
      {...others}
      style={inScript(isInsideText ? style : [styles().text, style])}
    >
      {isInsideText || isPlain ? children : <IsInsideText value={true}>{children}</IsInsideText>}
    </PlatformText>
  );
}

const styles = themed((theme) => ({
  text: { color: theme.primaryItemColor, fontFamily: theme.fontFamilyRegular, fontSize: 14 },
}));
