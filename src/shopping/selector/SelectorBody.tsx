import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SelectorEvent } from '~/state/shopping/selector/selector';
import { Text } from '~/uikit/Text';
import { useShoppingTexts } from '../useShoppingTexts';
import { LoadingPlaceholder } from './LoadingPlaceholder';
import type { Voice } from './labels';
import { edge } from './look';
import { PostalCodeInput } from './PostalCodeInput';
import { SelectorRows, type SelectorView } from './SelectorRows';
import { ExceptionPrompt } from './surroundings';

export type KeyboardCallbacks = {
  onPostalCodeKeyboardShowsUp?: () => void;
  onPostalCodeKeyboardDismissed?: () => void;
};

type Props = KeyboardCallbacks & {
  view: SelectorView;
  voice: Voice;
  savedPostalCode: string | undefined;
  /** Why the store chosen last can't be shown. */
  storeError: string | undefined;
  send: (event: SelectorEvent) => void;
  header: ReactNode;
  /** What stands below the cards. */
  children: ReactNode;
};

/** What the sheets of all store selectors show, in each of their states. */
export function SelectorBody({ view, voice, savedPostalCode, storeError, send, header, children, ...keyboard }: Props) {
  const texts = useShoppingTexts();
  const areStoresShown = view.roles.some(({ item, isChosen }) => isChosen && item === 'InStore');
  if (view.screen === 'loading' || view.screen === 'closed') return <LoadingPlaceholder />;
  if (view.screen === 'postalCode')
    return (
      <PostalCodeInput
        savedPostalCode={savedPostalCode}
        problem={view.problem}
        isBusy={view.isAskingForCode}
        onSubmit={(postalCode) => send({ type: 'postalCode', postalCode })}
        onPressBack={() => send({ type: 'typing', isTyping: false })}
        {...keyboard}
      />
    );
  return (
    <View style={styles.page}>
      {header}
      {view.screen === 'prompt' ? (
        <ExceptionPrompt
          message={texts.storeSelectorPoorConnection}
          buttonText={texts.storeSelectorPoorConnectionButton}
          onPress={() => send({ type: 'refresh' })}
        />
      ) : (
        <>
          <SelectorRows view={view} voice={voice} savedPostalCode={savedPostalCode} send={send} />
          {areStoresShown && storeError && <Text style={styles.error}>{storeError}</Text>}
        </>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  error: { marginHorizontal: edge, color: '#BB2C23', fontSize: 13, lineHeight: 18 },
});
