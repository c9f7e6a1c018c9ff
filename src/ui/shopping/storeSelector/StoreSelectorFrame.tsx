import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigateToOrderMyGrocery } from '~/actions/shopping/orderMyGrocery';
import { editStorePreferences } from '~/actions/stores/editStorePreferences';
import { featureStore } from '~/core/features/current';
import { isDeepEqual } from '~/sdk/state/structuralSharing';
import { isStatusAwareSelector } from '~/selectors/shopping/storeLink';
import { isCLMIngress } from '~/state/shopping/clmStoreConfig';
import { type Choice, type StoreSelectorEvent, shownChoice } from '~/state/shopping/storeSelector/selector';
import type { IAppState } from '~/state/state';
import { savedPostalCodeSelector, setStoreErrorSelector } from '~/state/stores/store';
import { useAppDispatch, useAppStore, useServices } from '~/ui/kit/appStore';
import { PrimaryCUIButton, SecondaryCUIButton } from '~/ui/kit/buttons/kitButtons';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { useShoppingTexts } from '../useShoppingTexts';
import { sideMargin } from './designTokens';
import { SelectorFooter, SelectorHeader, ZipCodeClickable } from './headerAndFooter';
import { appLabelFormat } from './labels';
import { type KeyboardCallbacks, SelectorBody } from './SelectorBody';
import type { SelectorView } from './SelectorRows';
import { useStoreSelector } from './useStoreSelector';

const frameStateSelector = (state: IAppState) => ({
  isLaunched: featureStore().isStatusAwareStoreSelectorLaunched(state),
  isV1: featureStore().isStatusAwareStoreSelectorV1Enabled(state),
  isStatusAware: isStatusAwareSelector(state),
  hasOrderPage: featureStore().isOrderMyGroceryEnabledSelector(state),
  savedPostalCode: savedPostalCodeSelector(state),
  storeError: setStoreErrorSelector(state)?.message,
});

type FrameState = ReturnType<typeof frameStateSelector>;

type Props = KeyboardCallbacks & Partial<Pick<SheetContentProps, 'close'>>;

/** The app's store selector: brand, shopping mode and location for the whole list. */
export function StoreSelectorFrame({ close = async () => undefined, ...keyboard }: Props) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const texts = useShoppingTexts();
  const { storeSelectors, kova } = useServices();
  const selector = storeSelectors.app();
  const view = useStoreSelector(selector, close);
  const frameState = useSelector(frameStateSelector, isDeepEqual);
  const { savedPostalCode, isLaunched } = frameState;
  const choice = shownChoice(selector.getState(), selector.getOptions());

  const send = (event: StoreSelectorEvent) => {
    if (event.type === 'role' && isCLMIngress(store.getState())) {
      kova.start('CLM_INGRESS_BRAND_SELECTED').recordStatus(choice.brandId !== undefined);
    }
    selector.send(event);
  };
  const openPostalCodeInput = () => send({ type: 'typing', isTyping: true });
  const editSavedStores = () => dispatch(editStorePreferences(() => void close()));
  const confirm = async () => {
    await close();
    if (!choice.InStore) await dispatch(navigateToOrderMyGrocery());
  };

  return (
    <SelectorBody
      {...{ view, savedPostalCode, send }}
      {...keyboard}
      labelFormat={appLabelFormat(texts)}
      storeError={frameState.storeError}
      header={
        <SelectorHeader
          title={texts.storeSelectorFrameHeaderTitle}
          onPressHeaderLink={texts.marketplace === 'US' ? editSavedStores : undefined}
        />
      }
    >
      {view.canEnterPostalCode && isLaunched && (
        <ZipCodeClickable postalCode={savedPostalCode} onPress={openPostalCodeInput} />
      )}
      <Buttons
        {...{ view, frameState, choice }}
        onConfirm={() => void confirm().catch(() => undefined)}
        onClearAll={() => send({ type: 'clearAll' })}
        onCancel={() => void close()}
      />
      {view.canEnterPostalCode && !isLaunched && (
        <SelectorFooter
          postalCode={savedPostalCode}
          accessibilityLabel={`${texts.storeSelectorFrameFooterLink} - ${texts.button} - ${texts.searchZipCode}`}
          onPress={openPostalCodeInput}
        />
      )}
    </SelectorBody>
  );
}

type ButtonsProps = {
  view: SelectorView;
  frameState: FrameState;
  choice: Choice;
  onConfirm: () => void;
  onClearAll: () => void;
  onCancel: () => void;
};

function Buttons({ view, frameState, choice, onConfirm, onClearAll, onCancel }: ButtonsProps) {
  const texts = useShoppingTexts();
  const { button } = texts;
  const isFirstVariant = frameState.isLaunched && frameState.isV1;
  const hasBrand = choice.brandId !== undefined;
  const opensPage = choice.role !== undefined && choice.role !== 'InStore';
  const confirmLabel = opensPage
    ? [texts.confirm, button, texts.accessibilityOpensNewPage, texts.doubleTapToConfirm]
    : [texts.confirm, button, texts.doubleTapToActivate];
  const ConfirmButton = frameState.isStatusAware ? PrimaryCUIButton : SecondaryCUIButton;
  return (
    <View style={styles.buttons}>
      {frameState.hasOrderPage && (hasBrand || !isFirstVariant) && (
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

const styles = StyleSheet.create({ buttons: { gap: 10, marginHorizontal: sideMargin } });
