import { memo, type ReactNode } from 'react';
import { type StyleProp, type TextStyle, TouchableHighlight, View } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme } from '~/resources/current';
import type { ImageKey } from '~/resources/imageTypes';
import { themed } from '~/resources/themed';
import { ImageIcon } from '../ImageIcon';
import { useIntendedPress } from '../intendedTaps';
import { Text } from '../text/Text';

type RowPreferenceProps = { title: string; description: string; onPress: () => void };

/** A row that opens a page or sheet. */
export const RowPreference = memo(function RowPreference(props: RowPreferenceProps) {
  const labelParts = [props.title, props.description, getLocalizedConstants().ACCESSIBILITY_BUTTON];
  return <GenericRowPreference {...props} accessibilityLabel={labelParts.join('. ')} rightIcon="ARROW" clickable />;
});

type GenericRowPreferenceProps = RowPreferenceProps & {
  accessibilityLabel: string;
  leftIcon?: ImageKey;
  rightIcon?: ImageKey;
  /** If `false`, the row is grayed out and disabled. */
  clickable: boolean;
  progressIndicator?: ReactNode;
  titleStyle?: StyleProp<TextStyle>;
};

export const GenericRowPreference = memo(function GenericRowPreference(props: GenericRowPreferenceProps) {
  const { title, description, onPress, accessibilityLabel, leftIcon, rightIcon, clickable } = props;
  const { progressIndicator, titleStyle } = props;
  const grayed = !clickable && styles().grayed;
  return (
    <TouchableHighlight
      underlayColor={currentTheme().bottomSheetUnderlayColor}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      disabled={!clickable}
      {...useIntendedPress(() => clickable && onPress())}
    >
      <View style={styles().row}>
        {leftIcon && <ImageIcon image={leftIcon} styles={styles().leftIcon} />}
        <View style={styles().texts}>
          <Text style={[styles().title, titleStyle, grayed]}>{title}</Text>
          <Text style={[styles().description, grayed]}>{description}</Text>
        </View>
        {rightIcon && <ImageIcon image={rightIcon} styles={styles().rightIcon} />}
        {progressIndicator}
      </View>
    </TouchableHighlight>
  );
});

const styles = themed((theme) => ({
  row: { flexDirection: 'row', justifyContent: 'space-between', padding: 18, paddingEnd: 17, paddingBottom: 13.5 },
  leftIcon: { width: 26, alignItems: 'flex-end', marginEnd: 8 },
  texts: { flex: 2 },
  title: {
    color: theme.preferenceTitleTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 15,
    lineHeight: 20,
  },
  description: {
    color: theme.aisleDetailsTextColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 11,
    lineHeight: 14,
  },
  grayed: { color: '#879596' },
  rightIcon: { alignSelf: 'center', marginStart: 8 },
}));
