import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { tabStoreChoiceSelector } from '~/selectors/stores/selectedStore';
import type { StoreSelectorEvent } from '~/state/shopping/storeSelector/selector';
import type { IAppState } from '~/state/state';
import { useServices } from '~/ui/kit/appStore';
import { SecondaryCUIButton } from '~/ui/kit/buttons/kitButtons';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { sideMargin } from '../storeSelector/designTokens';
import { SelectorFooter, SelectorHeader } from '../storeSelector/headerAndFooter';
import { tabLabelFormat } from '../storeSelector/labels';
import { type KeyboardCallbacks, SelectorBody } from '../storeSelector/SelectorBody';
import { useStoreSelector } from '../storeSelector/useStoreSelector';
import { useShoppingTexts } from '../useShoppingTexts';

type Props = KeyboardCallbacks & Partial<Pick<SheetContentProps, 'close'>> & { brandId: string };

/** The store selector of a shopping tab: the shopping mode and location for its brand. */
export function TabCXStoreSelectorFrame({ brandId, close = async () => undefined, ...keyboard }: Props) {
  const texts = useShoppingTexts();
  const selector = useServices().storeSelectors.tab(brandId);
  const view = useStoreSelector(selector, close);
  const choice = useSelector((state: IAppState) => tabStoreChoiceSelector(state, brandId));
  const { savedPostalCode, setStoreError } = choice ?? {};
  const { button, header, confirm, doubleTapToActivate } = texts;
  const send = (event: StoreSelectorEvent) => selector.send(event);
  const footerLabel = savedPostalCode
    ? [
        `${texts.postalCodeSearchResult} ${[...savedPostalCode].join(' ')} ${texts.zipCode}`,
        texts.storeSelectorFrameFooterNewZipCode,
      ]
    : [texts.storeSelectorFrameFooterLink];
  return (
    <SelectorBody
      {...{ view, savedPostalCode, send }}
      {...keyboard}
      labelFormat={tabLabelFormat(texts)}
      storeError={setStoreError?.message}
      header={<SelectorHeader title={texts.shoppingModeSelectorHeader} accessibilityPrefix={header} />}
    >
      <View style={styles.button}>
        <SecondaryCUIButton
          isActive={view.canConfirm}
          text={confirm}
          accessibilityText={`${confirm}. ${button}. ${doubleTapToActivate}`}
          onPress={() => void close()}
        />
      </View>
      {view.canEnterPostalCode && (
        <SelectorFooter
          postalCode={savedPostalCode}
          accessibilityLabel={[...footerLabel, button, texts.doubleTapToSearch].join('. ')}
          onPress={() => send({ type: 'typing', isTyping: true })}
        />
      )}
    </SelectorBody>
  );
}

const styles = StyleSheet.create({ button: { marginHorizontal: sideMargin } });
