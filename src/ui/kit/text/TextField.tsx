import type { Ref } from 'react';
import type { TextInputProps } from 'react-native';
import { TextInput } from '~/platform/TextInput';
import { currentTheme } from '~/resources/current';
import { adaptStyleToScript } from '~/resources/scriptStyles';
import { themed } from '~/resources/themed';
import { MAX_TEXT_SCALE } from './textSizeFactor';

export type TextFieldRef = TextInput;

/** All that customers type goes through here: one line in the theme's face and the text size that they chose. */
export const TextField = ({ style, ...others }: TextInputProps & { ref?: Ref<TextFieldRef> }) => (
  <TextInput
    maxFontSizeMultiplier={MAX_TEXT_SCALE}
    returnKeyType="done"
    underlineColorAndroid="transparent"
    selectionColor={currentTheme().primaryTextColor}
    {...others}
    style={adaptStyleToScript([styles().field, style])}
  />
);

const styles = themed((theme) => ({
  field: {
    padding: 0,
    color: theme.primaryItemColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 15,
  },
}));
