import { useRef } from 'react';
import { Image, Pressable, StyleSheet } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager } from '~/resources/current';
import type { ListItem } from '~/sdk/model/lists';
import { pressOnSpace } from '~/ui/kit/crossPlatform/pressOnSpace';
import { useIntendedPress } from '~/ui/kit/intendedTaps';
import { TESTID } from '~/ui/kit/testIds';
import { CheckboxTip } from './CheckboxTip';

type Props = {
  item: ListItem;
  /** Whether the box can show a tip. */
  isTooltipable: boolean;
  isListItemCardDesignEnabled: boolean;
  /** While the row leaves, the box ignores taps. */
  isLeaving: boolean;
  onPress: () => void;
};

export function Checkbox({ item, isTooltipable, isListItemCardDesignEnabled, isLeaving, onPress }: Props) {
  const { id, value, completed } = item;
  // Screen readers and test tools read the box right after the tap. The item only changes once its row has faded.
  const isChecked = completed !== isLeaving;
  const box = useRef<Image>(null);
  const { CHECKBOX_CHECKED_ACCESSIBLE_TEXT, CHECKBOX_UNCHECKED_ACCESSIBLE_TEXT } = getLocalizedConstants();
  const { getImageUri, getImageStyle } = getImageManager();
  const legacyImage = completed ? 'CHECK_BOX_ICON_SELECTED' : 'CHECK_BOX_ICON_UNSELECTED';
  const cardImage = completed ? 'CHECK_BOX_CHECKED' : 'CHECK_BOX_UNCHECKED';
  const uri = getImageUri(isListItemCardDesignEnabled ? cardImage : legacyImage);
  const press = () => {
    if (!isLeaving) onPress();
  };
  const pressHandlers = useIntendedPress(press, { isLeaving });
  return (
    <>
      <Pressable
        style={styles.area}
        role="checkbox"
        aria-checked={isChecked}
        accessibilityLabel={isChecked ? CHECKBOX_CHECKED_ACCESSIBLE_TEXT : CHECKBOX_UNCHECKED_ACCESSIBLE_TEXT}
        // A hint isn't enough: customers can switch hints off, and hear them only after a pause.
        accessibilityValue={{ text: value }}
        testID={value + TESTID.CHECKBOX}
        disabled={isLeaving}
        {...pressHandlers}
        {...pressOnSpace(press)}
      >
        <Image ref={box} source={{ uri }} style={getImageStyle(legacyImage, styles.image)} />
      </Pressable>
      {isTooltipable && <CheckboxTip itemId={id} anchor={box} onPress={press} />}
    </>
  );
}

const styles = StyleSheet.create({
  // From the edge of the row to its text: easy to hit while walking.
  area: { alignSelf: 'stretch', justifyContent: 'center', minHeight: 57, paddingStart: 16, paddingEnd: 15 },
  image: { width: 21, height: 21 },
});
