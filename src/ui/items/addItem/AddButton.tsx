import { type ComponentProps, useRef } from 'react';
import { Image, TouchableHighlight, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme, getImageManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { isFtuxV2EnabledSelector } from '~/selectors/ftux';
import { isFinishedFtuxSelector } from '~/state/ftux';
import type { IAppState } from '~/state/state';
import { TOOLTIP_TARGET_ID } from '~/state/tooltipInfo';
import { isAddItemViewShownSelector } from '~/state/uiState';
import { buttonLabel } from '~/ui/kit/accessibilityLabels';
import { RoundedYellowButton } from '~/ui/kit/buttons/coreButtons';
import { TESTID } from '~/ui/kit/testIds';
import { Text } from '~/ui/kit/text/Text';
import { Tip } from '~/ui/kit/tips/Tip';

type AddButtonProps = { onPress: () => void };

export function RoundedAddButton({ onPress }: AddButtonProps) {
  const button = useRef<View>(null);
  const title = getLocalizedConstants().ADD_ITEM_BUTTON;
  return (
    <View ref={button} collapsable={false}>
      <RoundedYellowButton title={title} isAccessible accessibilityLabel={buttonLabel(title)} onPress={onPress} />
      <AddItemTip anchor={button} onPress={onPress} />
    </View>
  );
}

export function LegacyAddButton({ onPress }: AddButtonProps) {
  const icon = useRef<View>(null);
  const { getImageUri, getImageStyle } = getImageManager();
  const title = getLocalizedConstants().ADD_ITEM_BUTTON;
  return (
    <>
      <TouchableHighlight
        underlayColor={currentTheme().bottomSheetUnderlayColor}
        accessibilityRole="button"
        accessibilityLabel={buttonLabel(title)}
        testID={TESTID.ADD_ITEM}
        onPress={onPress}
      >
        <View style={styles().button}>
          <View ref={icon} style={styles().icon}>
            <Image source={{ uri: getImageUri('ADD_ITEM_ICON') }} style={getImageStyle('ADD_ITEM_ICON')} />
          </View>
          <Text style={styles().caption}>{title}</Text>
        </View>
      </TouchableHighlight>
      <AddItemTip anchor={icon} onPress={onPress} />
    </>
  );
}

/** The tip at "Add Item". Left out if the tour has already led the customer to the add-item view. */
function AddItemTip({ anchor, onPress }: Pick<ComponentProps<typeof Tip>, 'anchor' | 'onPress'>) {
  const isOffered = useSelector(
    (state: IAppState) =>
      isFinishedFtuxSelector(state) && !(isFtuxV2EnabledSelector(state) && isAddItemViewShownSelector(state)),
  );
  if (!isOffered) return null;
  const { ADD_ITEM_BUTTON } = TOOLTIP_TARGET_ID;
  return <Tip staticId={ADD_ITEM_BUTTON} anchor={anchor} onPress={onPress} tooltipDismissAction={onPress} />;
}

const styles = themed((theme) => ({
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 55, minWidth: 144 },
  // As wide as a row's checkbox, so that the caption aligns with the item names.
  icon: { width: 52, paddingStart: 18 },
  caption: { flexShrink: 1, color: theme.primaryTextColor, fontSize: 15, lineHeight: 20 },
}));
