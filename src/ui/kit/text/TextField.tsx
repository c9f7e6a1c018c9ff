import type { Ref } from 'react';
import { Platform, type TextInputProps } from 'react-native';
import { TextInput } from '~/platform/TextInput';
import { currentTheme } from '~/resources/current';
import { adaptStyleToScript } from '~/resources/scriptStyles';
import { themed } from '~/resources/themed';
import { MAX_TEXT_SCALE } from './textSizeFactor';

export type TextFieldRef = TextInput;

/** Use it for all text fields: it sets the theme's font and follows the customer's text size. */
export const TextField = ({ style, ...others }: TextInputProps & { ref?: Ref<TextFieldRef> }) => (
  <TextInput
    maxFontSizeMultiplier={MAX_TEXT_SCALE}
    returnKeyType="done"
    underlineColorAndroid="transparent"
    {...cursorColors()}
    {...others}
    style={adaptStyleToScript([styles().field, style])}
  />
);

/** Android also paints the background of selected text in `selectionColor`, which makes the text unreadable. */
function cursorColors(): TextInputProps {
  const color = currentTheme().primaryTextColor;
  return Platform.OS === 'android' ? { cursorColor: color, selectionHandleColor: color } : { selectionColor: color };
}

const styles = themed((theme) => ({
  field: {
    padding: 0,
    color: theme.primaryItemColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 15,
  },
}));
