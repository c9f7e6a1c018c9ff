import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigateToOrderMyGrocery } from '~/actions/shopping/orderMyGrocery';
import { editStorePreferences } from '~/actions/stores/editStorePreferences';
import { featureStore } from '~/core/features/current';
import { saysSame } from '~/sdk/state/sameness';
import { isStatusAwareSelector } from '~/selectors/shopping/storeLink';
import { isCLMIngress } from '~/state/shopping/clmStoreConfig';
import { type Choice, type SelectorEvent, shownChoice } from '~/state/shopping/selector/selector';
import type { IAppState } from '~/state/state';
import { savedPostalCodeSelector, setStoreErrorSelector } from '~/state/stores/store';
import { useAppDispatch, useAppStore, useServices } from '~/uikit/appStore';
import { PrimaryCUIButton, SecondaryCUIButton } from '~/uikit/buttons/kitButtons';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { useShoppingTexts } from '../useShoppingTexts';
import { appVoice } from './labels';
import { edge } from './look';
import { type KeyboardCallbacks, SelectorBody } from './SelectorBody';
import type { SelectorView } from './SelectorRows';
import { SelectorFooter, SelectorHeader, ZipCodeClickable } from './surroundings';
import { useStoreSelector } from './useStoreSelector';

const lookSelector = (state: IAppState) => ({
  isLaunched: featureStore().isStatusAwareStoreSelectorLaunched(state),
  isV1: featureStore().isStatusAwareStoreSelectorV1Enabled(state),
  isStatusAware: isStatusAwareSelector(state),
  hasOrderPage: featureStore().isOrderMyGroceryEnabledSelector(state),
  savedPostalCode: savedPostalCodeSelector(state),
  storeError: setStoreErrorSelector(state)?.message,
});

type Look = ReturnType<typeof lookSelector>;

type Props = KeyboardCallbacks & Partial<Pick<SheetContentProps, 'close'>>;

/** How the customer shops with the whole list: a brand, a way, a place. */
export function StoreSelectorFrame({ close = async () => undefined, ...keyboard }: Props) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const texts = useShoppingTexts();
  const { storeSelectors, kova } = useServices();
  const selector = storeSelectors.app();
  const view = useStoreSelector(selector, close);
  const look = useSelector(lookSelector, saysSame);
  const { savedPostalCode, isLaunched } = look;
  const shown = shownChoice(selector.getState(), selector.getOptions());

  const send = (event: SelectorEvent) => {
    if (event.type === 'role' && isCLMIngress(store.getState())) {
      kova.start('CLM_INGRESS_BRAND_SELECTED').recordStatus(shown.brandId !== undefined);
    }
    selector.send(event);
  };
  const typeCode = () => send({ type: 'typing', isTyping: true });
  const editSavedStores = () => dispatch(editStorePreferences(() => void close()));
  const confirm = async () => {
    await close();
    if (!shown.InStore) await dispatch(navigateToOrderMyGrocery());
  };

  return (
    <SelectorBody
      {...{ view, savedPostalCode, send }}
      {...keyboard}
      voice={appVoice(texts)}
      storeError={look.storeError}
      header={
        <SelectorHeader
          title={texts.storeSelectorFrameHeaderTitle}
          onPressHeaderLink={texts.marketplace === 'US' ? editSavedStores : undefined}
        />
      }
    >
      {view.canTypeCode && isLaunched && <ZipCodeClickable postalCode={savedPostalCode} onPress={typeCode} />}
      <Buttons
        {...{ view, look, shown }}
        onConfirm={() => void confirm().catch(() => undefined)}
        onClearAll={() => send({ type: 'clearAll' })}
        onCancel={() => void close()}
      />
      {view.canTypeCode && !isLaunched && (
        <SelectorFooter
          postalCode={savedPostalCode}
          accessibilityLabel={`${texts.storeSelectorFrameFooterLink} - ${texts.button} - ${texts.searchZipCode}`}
          onPress={typeCode}
        />
      )}
    </SelectorBody>
  );
}

type ButtonsProps = {
  view: SelectorView;
  look: Look;
  shown: Choice;
  onConfirm: () => void;
  onClearAll: () => void;
  onCancel: () => void;
};

function Buttons({ view, look, shown, onConfirm, onClearAll, onCancel }: ButtonsProps) {
  const texts = useShoppingTexts();
  const { button } = texts;
  const isFirstVariant = look.isLaunched && look.isV1;
  const hasBrand = shown.brandId !== undefined;
  const opensPage = shown.role !== undefined && shown.role !== 'InStore';
  const confirmLabel = opensPage
    ? [texts.confirm, button, texts.accessibilityOpensNewPage, texts.doubleTapToConfirm]
    : [texts.confirm, button, texts.doubleTapToActivate];
  const ConfirmButton = look.isStatusAware ? PrimaryCUIButton : SecondaryCUIButton;
  return (
    <View style={styles.buttons}>
      {look.hasOrderPage && (hasBrand || !isFirstVariant) && (
        <ConfirmButton
          isActive={view.canConfirm}
          text={texts.confirm}
          accessibilityText={confirmLabel.join('. ')}
          onPress={onConfirm}
        />
      )}
      {isFirstVariant && view.canClear && (
        <SecondaryCUIButton
          isActive
          text={texts.clearAll}
          accessibilityText={`${texts.clearAll}. ${button}. ${texts.doubleTapToDeselectAll}`}
          onPress={onClearAll}
        />
      )}
      {isFirstVariant && !hasBrand && (
        <SecondaryCUIButton
          isActive
          text={texts.cancel}
          accessibilityText={`${texts.cancel}. ${button}`}
          onPress={onCancel}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 10, marginHorizontal: edge } });
