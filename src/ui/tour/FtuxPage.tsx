import { Image, ScrollView, useWindowDimensions, View } from 'react-native';
import { useTextScale } from '~/platform/textScale';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme, getImageManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { Button } from '~/ui/kit/buttons/Button';
import { InstructionList } from '~/ui/kit/InstructionList';
import { Text } from '~/ui/kit/text/Text';
import type { TourPage } from './tourPages';

type Props = TourPage & { onPress: () => void };

/** One page of the tour. On small phones, its content scrolls above the button. */
export function FtuxPage({ image, imageLabel, title, content, buttonText, buttonHint, onPress }: Props) {
  const window = useWindowDimensions();
  const height = imageHeight(window.height, useTextScale());
  const resizeMode = height < MIN_RATIO_TO_FILL * window.width ? 'contain' : 'cover';
  const texts = getLocalizedConstants();
  const { ACCESSIBILITY_IMAGE, HEADING_ACCESSIBILITY_TEXT, BUTTON_ACCESSIBILITY_TEXT } = texts;
  const spoken = [`${buttonText} ${BUTTON_ACCESSIBILITY_TEXT}`, buttonHint, texts.ACCESSIBILITY_DOUBLE_TAP_ACTIVATE];
  return (
    <View style={styles().page}>
      <ScrollView style={styles().scrollArea}>
        <View accessible accessibilityLabel={`${ACCESSIBILITY_IMAGE}. ${imageLabel}`}>
          <Image
            source={{ uri: getImageManager().getImbraUri(image) }}
            style={[styles().image, { height, resizeMode }]}
          />
        </View>
        <View style={styles().texts}>
          <Text style={styles().title} role="heading" accessibilityLabel={`${title}. ${HEADING_ACCESSIBILITY_TEXT}`}>
            {title}
          </Text>
          {typeof content === 'string' ? (
            <Text style={styles().text}>{content}</Text>
          ) : (
            <InstructionList lists={content} />
          )}
        </View>
      </ScrollView>
      <View style={styles().button}>
        <Button
          type="Primary"
          text={buttonText}
          font={currentTheme().fontFamilyRegular}
          accessibilityLabel={spoken.join('. ')}
          onPress={onPress}
        />
      </View>
    </View>
  );
}

/** Height of everything but the image, in points, with text of the default size. */
const HEIGHT_WITHOUT_IMAGE = 360;

/** Lowest height-to-width ratio of an area that the image fills. In a lower one, cropping would cut off heads. */
const MIN_RATIO_TO_FILL = 0.68;

/** About half of the page, or less if the text needs the space. */
function imageHeight(windowHeight: number, textScale: number): number {
  const availableHeight = windowHeight - HEIGHT_WITHOUT_IMAGE * textScale;
  return Math.max(0.2 * windowHeight, Math.min(availableHeight, 0.9 * 0.53 * windowHeight));
}

/** Keeps lines on tablets as short as on a large phone. */
const column = { alignSelf: 'center', width: '100%', maxWidth: 430 } as const;

const styles = themed((theme) => ({
  page: { flex: 1 },
  scrollArea: { flex: 1 },
  image: { width: '100%' },
  texts: { ...column, alignItems: 'center', gap: 13, paddingTop: 27, paddingHorizontal: 32 },
  title: {
    color: theme.secondaryHeaderColor,
    fontFamily: theme.fontFamilyBold,
    fontSize: 22,
    lineHeight: 26,
    textAlign: 'center',
  },
  text: { color: theme.secondaryHeaderColor, fontSize: 16, lineHeight: 22, textAlign: 'center' },
  button: { ...column, paddingHorizontal: 24, paddingTop: 16, paddingBottom: 24 },
}));
