import { useRef, useState } from 'react';
import { Image, Pressable, StyleSheet } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { getImageManager } from '~/resources/current';
import { CheckboxTip } from './CheckboxTip';

type Props = {
  itemId: string;
  /** The customer may be told what the box is for. */
  isTooltipable: boolean;
  /** The item is completed. */
  selected: boolean;
  isListItemCardDesignEnabled: boolean;
  testID: string;
  /** The box takes no further press until `enable` is called. */
  onPress: (enable: () => void) => void;
};

export function Checkbox({ itemId, isTooltipable, selected, isListItemCardDesignEnabled, testID, onPress }: Props) {
  const box = useRef<Image>(null);
  const [canBePressed, setCanBePressed] = useState(true);
  const { CHECKBOX_CHECKED_ACCESSIBLE_TEXT, CHECKBOX_UNCHECKED_ACCESSIBLE_TEXT } = getLocalizedConstants();
  const { getImageUri, getImageStyle } = getImageManager();
  const legacyImage = selected ? 'CHECK_BOX_ICON_SELECTED' : 'CHECK_BOX_ICON_UNSELECTED';
  const cardImage = selected ? 'CHECK_BOX_CHECKED' : 'CHECK_BOX_UNCHECKED';
  const uri = getImageUri(isListItemCardDesignEnabled ? cardImage : legacyImage);
  const press = () => {
    setCanBePressed(false);
    onPress(() => setCanBePressed(true));
  };
  return (
    <>
      <Pressable
        style={styles.area}
        role="checkbox"
        aria-checked={selected}
        accessibilityLabel={selected ? CHECKBOX_CHECKED_ACCESSIBLE_TEXT : CHECKBOX_UNCHECKED_ACCESSIBLE_TEXT}
        testID={testID}
        disabled={!canBePressed}
        onPress={press}
      >
        <Image ref={box} source={{ uri }} style={getImageStyle(legacyImage, styles.image)} />
      </Pressable>
      {isTooltipable && <CheckboxTip itemId={itemId} anchor={box} onPress={press} />}
    </>
  );
}

const styles = StyleSheet.create({
  // From the edge of the row to its text: easy to hit while walking.
  area: { alignSelf: 'stretch', justifyContent: 'center', minHeight: 57, paddingStart: 16, paddingEnd: 15 },
  image: { width: 21, height: 21 },
});
