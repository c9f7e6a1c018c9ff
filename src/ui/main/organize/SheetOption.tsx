import { useWindowDimensions } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { windowStyles } from '~/ui/kit/windowStyles';
import { chipMarginStart, chipMarginTop } from './BottomSheetSection';
import { OrgOption } from './OrgOption';

type Props = { label: string; isSelected: boolean; separator?: string; isDisabled?: boolean; onPress: () => void };

/** A selectable chip of the organization sheet. */
export function SheetOption({ label, isSelected, separator = '. ', isDisabled, onPress }: Props) {
  const texts = getLocalizedConstants();
  const state = isSelected
    ? texts.ORG_BUTTON_SELECTED_ACCESSIBILITY_TEXT
    : texts.ORG_BUTTON_NOT_SELECTED_ACCESSIBILITY_TEXT;
  return (
    <OrgOption
      orgFeatureName={label}
      isHighlighted={isSelected}
      isDisabled={isDisabled}
      styles={getStyles(useWindowDimensions()).chip}
      accessibilityLabel={label + separator + state}
      onPress={onPress}
    />
  );
}

const getStyles = windowStyles((_, { ofWidth }) => ({
  chip: {
    flexShrink: 1,
    marginStart: ofWidth(chipMarginStart),
    marginEnd: ofWidth(0.022),
    marginTop: ofWidth(chipMarginTop),
  },
}));
