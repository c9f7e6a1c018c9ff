import { Pressable, View } from 'react-native';
import { themed } from '~/resources/themed';
import { TESTID } from '../testIds';
import { Text } from '../text/Text';
import { dismissCaption } from './dismissCaption';
import type { DismissButtonText } from './sheetOptions';

type Props = { dismissButtonText?: DismissButtonText; onDismiss: () => void };

/** A larger caption wouldn't fit between the highest sheet and the status bar. */
const MAX_CAPTION_SCALE = 1.3;

/** Closes the sheet: by a tap anywhere above it, or by the caption on its edge. */
export function DismissArea({ dismissButtonText, onDismiss }: Props) {
  const { caption, accessibilityLabel } = dismissCaption(dismissButtonText);
  return (
    <View style={styles().area}>
      {/* Not focusable by keyboard: the caption does the same. */}
      <Pressable style={styles().area} tabIndex={-1} accessibilityLabel={accessibilityLabel} onPress={onDismiss} />
      <Pressable
        style={styles().caption}
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel}
        testID={TESTID.BOTTOM_SHEET_CANCEL_BUTTON}
        onPress={onDismiss}
      >
        <Text style={styles().captionText} maxFontSizeMultiplier={MAX_CAPTION_SCALE}>
          {caption}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = themed((theme) => ({
  area: { flex: 1 },
  caption: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    minWidth: 44,
    minHeight: 44,
    justifyContent: 'flex-end',
    paddingStart: 15,
    paddingEnd: 15,
    paddingBottom: 20,
  },
  captionText: { color: theme.backgroundColor, fontFamily: theme.fontFamilyRegular, fontSize: 14, lineHeight: 20 },
}));
