import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigateToOrderMyGrocery } from '~/actions/shopping/orderMyGrocery';
import { fetchStoresList } from '~/actions/stores/findStores';
import { featureStore } from '~/core/features/current';
import { saysSame } from '~/sdk/state/sameness';
import { isStatusAwareSelector } from '~/selectors/shopping/storeLink';
import { isCLMIngress } from '~/state/shopping/clmStoreConfig';
import { type SelectorEvent, shownChoice } from '~/state/shopping/selector/selector';
import type { IAppState } from '~/state/state';
import { savedPostalCodeSelector, setStoreErrorSelector } from '~/state/stores/store';
import { useAppDispatch, useAppStore, useServices } from '~/uikit/appStore';
import { PrimaryCUIButton, SecondaryCUIButton } from '~/uikit/buttons/kitButtons';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';
import { useShoppingTexts } from '../useShoppingTexts';
import { appVoice } from './labels';
import { edge } from './look';
import { type KeyboardCallbacks, SelectorBody } from './SelectorBody';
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

type Props = KeyboardCallbacks & Partial<Pick<SheetContentProps, 'close'>>;

/** How the customer shops with the whole list: a brand, a way, a place. */
export function StoreSelectorFrame({ close = async () => undefined, ...keyboard }: Props) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const texts = useShoppingTexts();
  const { storeSelectors, storeService, kova } = useServices();
  const selector = storeSelectors.app();
  const view = useStoreSelector(selector, close);
  const look = useSelector(lookSelector, saysSame);
  const { savedPostalCode, isLaunched } = look;
  const shown = shownChoice(selector.getState(), selector.getOptions());
  const hasBrand = shown.brandId !== undefined;
  const { button } = texts;

  const send = (event: SelectorEvent) => {
    if (event.type === 'role' && isCLMIngress(store.getState()))
      kova.start('CLM_INGRESS_BRAND_SELECTED').recordStatus(hasBrand);
    selector.send(event);
  };
  const typeCode = () => send({ type: 'typing', isTyping: true });
  const editSavedStores = () => {
    const findSaved = () => close().then(() => dispatch(fetchStoresList(true)));
    storeService.checkPermissions(() => void findSaved().catch(() => undefined)).catch(() => undefined);
  };
  const confirm = async () => {
    await close();
    if (!shown.InStore) await dispatch(navigateToOrderMyGrocery());
  };

  const opensPage = shown.role !== undefined && shown.role !== 'InStore';
  const ConfirmButton = look.isStatusAware ? PrimaryCUIButton : SecondaryCUIButton;
  const confirmLabel = opensPage
    ? [texts.confirm, button, texts.accessibilityOpensNewPage, texts.doubleTapToConfirm]
    : [texts.confirm, button, texts.doubleTapToActivate];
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
      <View style={styles.buttons}>
        {look.hasOrderPage && !(look.isStatusAware && look.isV1 && !hasBrand) && (
          <ConfirmButton
            isActive={view.canConfirm}
            text={texts.confirm}
            accessibilityText={confirmLabel.join('. ')}
            onPress={() => void confirm().catch(() => undefined)}
          />
        )}
        {isLaunched && look.isV1 && view.canClear && (
          <SecondaryCUIButton
            isActive
            text={texts.clearAll}
            accessibilityText={`${texts.clearAll}. ${button}. ${texts.doubleTapToDeselectAll}`}
            onPress={() => send({ type: 'clearAll' })}
          />
        )}
        {isLaunched && look.isV1 && !hasBrand && (
          <SecondaryCUIButton
            isActive
            text={texts.cancel}
            accessibilityText={`${texts.cancel}. ${button}`}
            onPress={() => void close()}
          />
        )}
      </View>
      {view.canTypeCode && !isLaunched && (
        <SelectorFooter
          postalCode={savedPostalCode}
          accessibilityLabel={`${texts.storeSelectorFrameFooterLink} - ${button} - ${texts.searchZipCode}`}
          onPress={typeCode}
        />
      )}
    </SelectorBody>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 10, marginHorizontal: edge } });
