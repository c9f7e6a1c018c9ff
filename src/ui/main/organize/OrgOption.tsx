import { type StyleProp, TouchableOpacity, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { Text } from '~/ui/kit/text/Text';
import { touchTargetFor } from '~/ui/kit/touchTarget';
import { windowStyles } from '~/ui/kit/windowStyles';

type Props = {
  orgFeatureName: string;
  onPress: () => void;
  isHighlighted?: boolean;
  isDisabled?: boolean;
  /** Whether a highlighted chip has a cross, because a tap removes it. */
  showCancel?: boolean;
  styles?: StyleProp<ViewStyle>;
  accessibilityLabel: string;
};

/** A share of the window's height. */
export const subnavHeight = 0.063;
const chipHeight = 0.615 * subnavHeight;
/** In points. In landscape, a share of the window's height would be too low for a line of text. */
const minChipHeight = 24;
export const ORG_OPTION_ACTIVE_OPACITY = 0.6;

/** A chip for one way of organizing the list. */
export function OrgOption({
  orgFeatureName,
  onPress,
  isHighlighted = false,
  isDisabled = false,
  showCancel = false,
  styles: containerStyle,
  accessibilityLabel,
}: Props) {
  const styles = getStyles(useWindowDimensions());
  const variant = isDisabled ? 'disabled' : isHighlighted ? 'highlighted' : 'plain';
  return (
    <View style={containerStyle}>
      <TouchableOpacity
        style={styles.touchArea}
        activeOpacity={ORG_OPTION_ACTIVE_OPACITY}
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel}
        disabled={isDisabled}
        onPress={onPress}
      >
        <View style={[styles.chip, variantStyles[variant]]}>
          <Text style={[styles.label, variant === 'highlighted' && styles.highlightedLabel]}>{orgFeatureName}</Text>
          {isHighlighted && showCancel && (
            <ImageIcon image="ORGANIZATION_FEATURE_SUBNAV_CLOSE_ICON" styles={styles.cancel} />
          )}
        </View>
      </TouchableOpacity>
    </View>
  );
}

const variantStyles = {
  disabled: { borderColor: '#F2F3F3', backgroundColor: '#F2F3F3' },
  highlighted: { borderColor: '#007185', backgroundColor: '#EDFDFF' },
  plain: { borderColor: '#D5D9D9', backgroundColor: '#FFF' },
} as const;

const getStyles = windowStyles((theme, { ofWidth, ofHeight }) => ({
  touchArea: touchTargetFor(32, Math.max(minChipHeight, ofHeight(chipHeight))),
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: Math.max(minChipHeight, ofHeight(chipHeight)),
    paddingHorizontal: ofWidth(0.032) - 1,
    borderWidth: 1,
    borderRadius: 6,
  },
  label: { color: theme.secondaryHeaderColor, fontSize: 11, lineHeight: 14 },
  highlightedLabel: { color: '#007185' },
  cancel: { marginStart: 7 },
}));
