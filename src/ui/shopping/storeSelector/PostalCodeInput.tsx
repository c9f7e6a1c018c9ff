import { useEffect, useState } from 'react';
import { Keyboard, Pressable, View } from 'react-native';
import { themed } from '~/resources/themed';
import { isPostalCode } from '~/state/shopping/postalCode';
import { SecondaryCUIButton } from '~/ui/kit/buttons/kitButtons';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { BoxedField } from '~/ui/kit/text/BoxedField';
import { Text } from '~/ui/kit/text/Text';
import { useLatest } from '~/ui/kit/useLatest';
import { useShoppingTexts } from '../useShoppingTexts';
import { sideMargin } from './designTokens';

type Props = {
  savedPostalCode: string | undefined;
  problem: 'postalCodeInputInvalidZipCode' | 'postalCodeInputFailure' | undefined;
  /** The service is checking the postal code. */
  isBusy: boolean;
  onSubmit: (postalCode: string) => void;
  onPressBack: () => void;
  onPostalCodeKeyboardShowsUp?: (() => void) | undefined;
  onPostalCodeKeyboardDismissed?: (() => void) | undefined;
};

/** Replaces the cards while the customer enters a postal code. */
export function PostalCodeInput({ savedPostalCode = '', problem, isBusy, onSubmit, onPressBack, ...keyboard }: Props) {
  const texts = useShoppingTexts();
  const [value, setValue] = useState(savedPostalCode);
  const postalCode = value.trim();
  useKeyboardListeners(keyboard);
  const { button, back, submit, doubleTapToSubmit, marketplace } = texts;
  const trySubmit = () => {
    if (!isBusy) onSubmit(postalCode);
  };
  return (
    <View>
      <Pressable
        style={styles().header}
        accessibilityRole="button"
        accessibilityLabel={`${back}. ${button}.`}
        onPress={onPressBack}
      >
        <ImageIcon image="CARET_LEFT" />
        <Text style={styles().title}>{texts.postalCodeInputHeaderButton}</Text>
      </Pressable>
      <View style={styles().form}>
        <Text style={styles().prompt}>{texts.postalCodeInputPrompt}</Text>
        <BoxedField
          value={value}
          onChangeText={setValue}
          placeholder={texts.postalCodeInputPlaceholder}
          accessibilityLabel={texts.textFieldEditing}
          // UK postcodes contain letters.
          keyboardType={marketplace === 'UK' ? 'default' : 'number-pad'}
          maxLength={9}
          returnKeyType="done"
          autoFocus
          autoCorrect={false}
          onSubmitEditing={trySubmit}
          submitBehavior="submit"
          error={problem && texts[problem]}
        />
        <SecondaryCUIButton
          isActive={isPostalCode(postalCode, marketplace) && !isBusy}
          text={submit}
          accessibilityText={`${submit}. ${button}. ${doubleTapToSubmit}.`}
          onPress={trySubmit}
        />
      </View>
    </View>
  );
}

/** Lets the sheet resize when the keyboard opens or closes, and when the field unmounts. */
function useKeyboardListeners(keyboard: Pick<Props, 'onPostalCodeKeyboardShowsUp' | 'onPostalCodeKeyboardDismissed'>) {
  const latest = useLatest(keyboard);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', () => latest.current.onPostalCodeKeyboardShowsUp?.()),
      Keyboard.addListener('keyboardDidHide', () => latest.current.onPostalCodeKeyboardDismissed?.()),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
      latest.current.onPostalCodeKeyboardDismissed?.();
    };
  }, [latest]);
}

const styles = themed((theme) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 52,
    paddingHorizontal: sideMargin,
    borderBottomWidth: 1,
    borderBottomColor: theme.secondaryBorderColor,
  },
  title: { color: theme.secondaryHeaderColor, fontFamily: theme.fontFamilyBold, fontSize: 16, lineHeight: 20 },
  form: { gap: 8, paddingTop: 10, paddingHorizontal: sideMargin },
  prompt: { color: theme.secondaryHeaderColor, fontSize: 14, lineHeight: 20 },
}));
