import type { Ref } from 'react';
import type { TextInputProps } from 'react-native';
import { TextInput } from '~/platform/TextInput';
import { currentTheme } from '~/resources/current';
import { inScript } from '~/resources/scripts';
import { themed } from '~/resources/themed';
import { largestTextScale } from './textSize';

export type TextFieldRef = TextInput;

/** All that customers type goes through here: one line in the theme's face and the text size that they chose. */
export const TextField = ({ style, ...others }: TextInputProps & { ref?: Ref<TextFieldRef> }) => (
  <TextInput
    maxFontSizeMultiplier={largestTextScale}
    returnKeyType="done"
    underlineColorAndroid="transparent"
    selectionColor={currentTheme().primaryTextColor}
    {...others}
    style={inScript([styles().field, style])}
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
