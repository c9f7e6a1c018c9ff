import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { tabStoreChoiceSelector } from '~/selectors/stores/selectedStore';
import type { SelectorEvent } from '~/state/shopping/selector/selector';
import type { IAppState } from '~/state/state';
import { useServices } from '~/uikit/appStore';
import { SecondaryCUIButton } from '~/uikit/buttons/kitButtons';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { tabVoice } from '../selector/labels';
import { edge } from '../selector/look';
import { type KeyboardCallbacks, SelectorBody } from '../selector/SelectorBody';
import { SelectorFooter, SelectorHeader } from '../selector/surroundings';
import { useStoreSelector } from '../selector/useStoreSelector';
import { useShoppingTexts } from '../useShoppingTexts';

type Props = KeyboardCallbacks & Partial<Pick<SheetContentProps, 'close'>> & { brandId: string };

/** How the customer shops at the brand of one tab: a way, a place. */
export function TabCXStoreSelectorFrame({ brandId, close = async () => undefined, ...keyboard }: Props) {
  const texts = useShoppingTexts();
  const selector = useServices().storeSelectors.tab(brandId);
  const view = useStoreSelector(selector, close);
  const choice = useSelector((state: IAppState) => tabStoreChoiceSelector(state, brandId));
  const { savedPostalCode, setStoreError } = choice ?? {};
  const { button, header, confirm, doubleTapToActivate } = texts;
  const send = (event: SelectorEvent) => selector.send(event);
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
      voice={tabVoice(texts)}
      storeError={setStoreError?.message}
      header={<SelectorHeader title={texts.shoppingModeSelectorHeader} spokenBefore={header} />}
    >
      <View style={styles.button}>
        <SecondaryCUIButton
          isActive={view.canConfirm}
          text={confirm}
          accessibilityText={`${confirm}. ${button}. ${doubleTapToActivate}`}
          onPress={() => void close()}
        />
      </View>
      {view.canTypeCode && (
        <SelectorFooter
          postalCode={savedPostalCode}
          accessibilityLabel={[...footerLabel, button, texts.doubleTapToSearch].join('. ')}
          onPress={() => send({ type: 'typing', isTyping: true })}
        />
      )}
    </SelectorBody>
  );
}

const styles = StyleSheet.create({ button: { marginHorizontal: edge } });
