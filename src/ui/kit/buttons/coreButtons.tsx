import {
  Dimensions,
  TouchableHighlight,
  TouchableOpacity,
  type TouchableOpacityProps,
  useWindowDimensions,
  View,
} from 'react-native';
import { themed } from '~/resources/themed';
import { buildAccessibilityLabel, Ftux_Accessibility } from '../accessibilityLabels';
import { Text } from '../text/Text';

export type IBlockButtonProps = TouchableOpacityProps & { text: string };

export const BlockButton = ({ text, ...touchable }: IBlockButtonProps) => (
  <TouchableOpacity style={styles().block} accessibilityRole="button" {...touchable}>
    <Text style={styles().blockText}>{text}</Text>
  </TouchableOpacity>
);

export const FeedbackSubmitButton = ({ text, ...touchable }: IBlockButtonProps) => (
  <TouchableOpacity style={styles().feedback} accessibilityRole="button" {...touchable}>
    <Text style={styles().feedbackText}>{text}</Text>
  </TouchableOpacity>
);

/** 16 points on a screen 680 points high, growing with its height. */
const BTN_DEFAULT_FONT_SIZE = (16 * Dimensions.get('window').height) / 680;

type FtuxButtonProps = TouchableOpacityProps & { text: string; size?: number };

export function FtuxButton({ text, size = BTN_DEFAULT_FONT_SIZE, ...touchable }: FtuxButtonProps) {
  const width = 0.65 * useWindowDimensions().width;
  const { StartList, Button, DoubleTapToActivate } = Ftux_Accessibility;
  return (
    <TouchableOpacity
      style={[styles().ftux, { width, padding: size / 2 }]}
      accessibilityRole="button"
      accessibilityLabel={buildAccessibilityLabel([StartList], undefined, Button, DoubleTapToActivate)}
      {...touchable}
    >
      <Text style={[styles().ftuxText, { fontSize: size, lineHeight: size * 1.25 }]}>{text}</Text>
    </TouchableOpacity>
  );
}

export type RoundedYellowButtonProps = {
  title: string;
  onPress: () => void;
  accessibilityLabel?: string;
  isAccessible?: boolean;
};

export const RoundedYellowButton = ({ title, isAccessible, ...touchable }: RoundedYellowButtonProps) => (
  <TouchableHighlight
    style={styles().yellowMargin}
    underlayColor="white"
    accessibilityRole="button"
    accessible={isAccessible}
    {...touchable}
  >
    <View style={styles().yellow}>
      <Text style={styles().yellowText}>{title}</Text>
    </View>
  </TouchableHighlight>
);

const styles = themed((theme) => ({
  block: {
    marginTop: 20,
    marginBottom: 10,
    marginHorizontal: 20,
    padding: 14.5,
    borderRadius: 8,
    backgroundColor: theme.blockBtnBackgroundColor,
  },
  blockText: { color: theme.blockBtnTextColor, fontSize: 16, lineHeight: 20, textAlign: 'center' },
  feedback: {
    marginTop: 20,
    marginBottom: 10,
    padding: 12,
    borderRadius: 5,
    backgroundColor: theme.feedbackBackgroundColor,
  },
  feedbackText: {
    color: theme.blockBtnTextColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 18,
    lineHeight: 22,
    textAlign: 'center',
  },
  ftux: {
    alignSelf: 'center',
    minHeight: 44,
    justifyContent: 'center',
    borderWidth: 0.5,
    borderColor: '#333333',
    borderRadius: 4,
    backgroundColor: '#FFD378',
  },
  ftuxText: { color: 'black', fontFamily: theme.fontFamily, textAlign: 'center' },
  yellowMargin: { margin: 10, borderRadius: 10 },
  yellow: {
    padding: 15,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: theme.roundedYellowBtnBorderColor,
    backgroundColor: theme.roundedYellowBtnBackgroundColor,
  },
  yellowText: {
    color: theme.pitchBlackColor,
    fontFamily: theme.fontFamilyRegular,
    fontSize: 16,
    lineHeight: 20,
    textAlign: 'center',
  },
}));
