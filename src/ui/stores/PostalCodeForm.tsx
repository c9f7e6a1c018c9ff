import { useEffect, useState } from 'react';
import { Platform, type StyleProp, type TextStyle, TouchableOpacity, View } from 'react-native';
import { useSelector } from 'react-redux';
import { changePostalCode, resetPostalCode } from '~/actions/stores/findStores';
import { onKeyboardToggle } from '~/platform/keyboard';
import { getLocalizedConstants } from '~/resources/constants';
import { savedPostalCodeSelector } from '~/state/stores/store';
import { useAppDispatch } from '~/ui/kit/appStore';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { bottomSheetStyles } from '~/ui/kit/sheet/bottomSheetStyles';
import { BoxedField } from '~/ui/kit/text/BoxedField';
import { Text } from '~/ui/kit/text/Text';
import { storeStyles } from './storeStyles';
import { isZipcodeValid } from './storeTexts';

const POSTAL_CODE_LENGTH = 9;

type Props = {
  getSubscribedStores: boolean;
  /** Called when a valid, new code was submitted and the search for its stores has started. */
  onSubmit: () => void;
};

/** Only the field, for a page. */
export const PlainPostalCodeForm = (props: Props) => {
  const { field } = usePostalCode(props, storeStyles().centered);
  return <View style={storeStyles().plainField}>{field}</View>;
};

type SheetProps = Props & { onRenderStoreSelectionCarousel: () => void; resizeBottomSheet: (fraction: number) => void };

/** The field with a header that leads back to the stores, for a sheet. */
export function PostalCodeForm({ onRenderStoreSelectionCarousel, resizeBottomSheet, ...props }: SheetProps) {
  const dispatch = useAppDispatch();
  const { field, submit } = usePostalCode(props);
  const { ENTER_US_ZIPCODE, SEARCH_NEAR_YOU, ENTER } = getLocalizedConstants();
  const { enterZipCodeHeaderView, bottomSheetHeaderText, searchNearYouTextContainer, searchNearYouTextStyle } =
    bottomSheetStyles();

  useEffect(() => {
    if (Platform.OS !== 'ios') return;
    return onKeyboardToggle((isShown) => resizeBottomSheet(isShown ? 0.72 : 0.5));
  }, [resizeBottomSheet]);

  function searchNearYou() {
    onRenderStoreSelectionCarousel();
    void dispatch(resetPostalCode());
  }

  return (
    <View>
      <View style={enterZipCodeHeaderView}>
        <TouchableOpacity
          style={storeStyles().back}
          accessibilityRole="button"
          onPress={onRenderStoreSelectionCarousel}
        >
          <ImageIcon image="CARET_LEFT" />
          <Text style={[bottomSheetHeaderText, storeStyles().backText]}>{ENTER_US_ZIPCODE}</Text>
        </TouchableOpacity>
        <TouchableOpacity
          style={[searchNearYouTextContainer, storeStyles().besideTitle]}
          accessibilityRole="button"
          onPress={searchNearYou}
        >
          <Text style={searchNearYouTextStyle}>{SEARCH_NEAR_YOU}</Text>
        </TouchableOpacity>
      </View>
      <View style={storeStyles().sheetField}>{field}</View>
      <BlockButton text={ENTER.toUpperCase()} onPress={submit} />
    </View>
  );
}

function usePostalCode({ getSubscribedStores, onSubmit }: Props, errorStyle?: StyleProp<TextStyle>) {
  const dispatch = useAppDispatch();
  const savedPostalCode = useSelector(savedPostalCodeSelector);
  const [value, setValue] = useState(savedPostalCode ?? '');
  const postalCode = value.trim();
  const [wasInvalid, setWasInvalid] = useState(false);
  const [wasSelected, setWasSelected] = useState(false);
  const isValid = isZipcodeValid(postalCode);
  const isSelected = postalCode === savedPostalCode;
  const { ENTER_US_ZIPCODE, ZIPCODE_INVALID, ZIPCODE_ALREADY_SELECTED } = getLocalizedConstants();

  function submit() {
    if (!isValid) return setWasInvalid(true);
    if (isSelected) return setWasSelected(true);
    setWasInvalid(false);
    setWasSelected(false);
    void dispatch(changePostalCode(postalCode, getSubscribedStores));
    onSubmit();
  }

  // Show an error only while it applies to the code in the field.
  const error =
    wasInvalid && !isValid ? ZIPCODE_INVALID : wasSelected && isSelected ? ZIPCODE_ALREADY_SELECTED : undefined;
  const field = (
    <BoxedField
      value={value}
      onChangeText={setValue}
      onSubmitEditing={submit}
      blurOnSubmit={false}
      placeholder={ENTER_US_ZIPCODE}
      accessibilityLabel={ENTER_US_ZIPCODE}
      keyboardType="number-pad"
      maxLength={POSTAL_CODE_LENGTH}
      autoCorrect={false}
      autoFocus
      error={error}
      errorStyle={errorStyle}
    />
  );
  return { field, submit };
}
