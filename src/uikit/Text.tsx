import { createContext, useContext } from 'react';
import type { TextProps } from 'react-native';
import { Text as PlatformText } from '~/platform/Text';
import { themed } from '~/resources/themed';

/** Beyond twice their size, texts no longer fit a phone beside their controls. */
export const largestTextScale = 2;

const IsInsideText = createContext(false);

/** All text of the screen goes through here: it has the theme's face and follows the text size that the customer chose. */
export function Text({ style, children, ...others }: TextProps) {
  const isInsideText = useContext(IsInsideText);
  const isPlain = typeof children === 'string' || typeof children === 'number';
  return (
    <PlatformText
      maxFontSizeMultiplier={largestTextScale}
      {...others}
      style={isInsideText ? style : [styles().text, style]}
    >
      {isInsideText || isPlain ? children : <IsInsideText value={true}>{children}</IsInsideText>}
    </PlatformText>
  );
}

const styles = themed((theme) => ({
  text: { color: theme.primaryItemColor, fontFamily: theme.fontFamilyRegular, fontSize: 14 },
}));
