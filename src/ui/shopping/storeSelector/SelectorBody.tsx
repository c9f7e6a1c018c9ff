import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StoreSelectorEvent } from '~/state/shopping/storeSelector/selector';
import { AlertText } from '~/ui/kit/text/AlertText';
import { useShoppingTexts } from '../useShoppingTexts';
import { sideMargin } from './designTokens';
import { ExceptionPrompt } from './headerAndFooter';
import { LoadingPlaceholder } from './LoadingPlaceholder';
import type { LabelFormat } from './labels';
import { PostalCodeInput } from './PostalCodeInput';
import { SelectorRows, type SelectorView } from './SelectorRows';

export type KeyboardCallbacks = {
  onPostalCodeKeyboardShowsUp?: () => void;
  onPostalCodeKeyboardDismissed?: () => void;
};

type Props = KeyboardCallbacks & {
  view: SelectorView;
  labelFormat: LabelFormat;
  savedPostalCode: string | undefined;
  /** Why the last chosen store couldn't be loaded. */
  storeError: string | undefined;
  send: (event: StoreSelectorEvent) => void;
  header: ReactNode;
  /** Shown below the cards. */
  children: ReactNode;
};

/** The content of the app's and the tabs' store selectors: placeholder, postal-code field, prompt or cards. */
export function SelectorBody({
  view,
  labelFormat,
  savedPostalCode,
  storeError,
  send,
  header,
  children,
  ...keyboard
}: Props) {
  const texts = useShoppingTexts();
  const areStoresShown = view.roles.some(({ item, isChosen }) => isChosen && item === 'InStore');
  if (view.screen === 'loading' || view.screen === 'closed') return <LoadingPlaceholder />;
  if (view.screen === 'postalCode')
    return (
      <PostalCodeInput
        savedPostalCode={savedPostalCode}
        problem={view.problem}
        isBusy={view.isSubmittingPostalCode}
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
          <SelectorRows view={view} labelFormat={labelFormat} savedPostalCode={savedPostalCode} send={send} />
          {areStoresShown && storeError && <AlertText style={styles.error}>{storeError}</AlertText>}
        </>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  error: { marginHorizontal: sideMargin, color: '#BB2C23', fontSize: 13, lineHeight: 18 },
});
