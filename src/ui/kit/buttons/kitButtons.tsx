import { StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native';
import { Font } from '~/resources/themes';
import { verticalGradient } from '../crossPlatform/gradient';
import { Text } from '../text/Text';
import { touchTargetFor } from '../touchTarget';

type CUIButtonProps = {
  isActive: boolean;
  text: string;
  onPress?: () => void;
  testId?: string;
  accessibilityText?: string;
  accessible?: boolean;
};
export type IPrimaryCUIButtonProps = CUIButtonProps;
export type ISecondaryCUIButtonProps = CUIButtonProps;

export const PrimaryCUIButton = (props: IPrimaryCUIButtonProps) => <CUIButton variant={primary} {...props} />;
export const SecondaryCUIButton = (props: ISecondaryCUIButtonProps) => <CUIButton variant={secondary} {...props} />;

type Variant = Record<'gradient' | 'border' | 'inactive', ViewStyle>;

const primary: Variant = {
  gradient: verticalGradient('#f7dfa5', '#f0c14b'),
  border: {
    borderLeftColor: '#a88734',
    borderRightColor: '#9c7e31',
    borderBottomColor: '#846a29',
    borderTopColor: '#b08d33',
  },
  inactive: { backgroundColor: '#f9f3e5', borderColor: '#e8e0cd' },
};

const secondaryBorder: ViewStyle = {
  borderLeftColor: '#a2a6ac',
  borderRightColor: '#a2a6ac',
  borderBottomColor: '#8d9096',
  borderTopColor: '#adb1b8',
};
const secondary: Variant = {
  gradient: verticalGradient('#f7f8fa', '#e7e9ec'),
  border: secondaryBorder,
  inactive: { backgroundColor: '#F7F8FA', ...secondaryBorder },
};

function CUIButton({
  variant,
  isActive,
  text,
  onPress,
  testId,
  accessibilityText,
  accessible,
}: CUIButtonProps & { variant: Variant }) {
  const label = <Text style={[styles.label, !isActive && styles.inactiveLabel]}>{` ${text} `}</Text>;
  if (!isActive) return <View style={[styles.box, variant.inactive]}>{label}</View>;
  return (
    <View style={[styles.rounded, variant.gradient]}>
      <TouchableOpacity
        style={styles.touchArea}
        accessible={accessible}
        accessibilityRole="button"
        accessibilityLabel={accessibilityText}
        testID={testId}
        onPress={onPress}
      >
        <View style={[styles.box, variant.border]}>{label}</View>
      </TouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  rounded: { maxWidth: '100%', borderRadius: 3 },
  touchArea: touchTargetFor(44, 42),
  box: { maxWidth: '100%', alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: 3 },
  label: {
    padding: 10,
    color: '#111111',
    fontFamily: Font.fontFamily.CORVANE_TESSEL,
    fontSize: 16,
    lineHeight: 20,
    textAlign: 'center',
  },
  inactiveLabel: { color: '#999999' },
});
