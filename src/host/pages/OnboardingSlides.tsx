import type { ReactNode } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { hillsAtDawn } from '../imageData/hillsAtDawn';
import { hillsAtDusk } from '../imageData/hillsAtDusk';
import { phoneWithList } from '../imageData/phoneWithList';
import { sayIt } from '../imageData/sayIt';
import { tapIt } from '../imageData/tapIt';
import { typeIt } from '../imageData/typeIt';
import { COLORS, FONTS } from './brandStyles';
import { HostText } from './HostText';

export const OnboardingSlideOne = () => (
  <Slide
    background={hillsAtDusk}
    title="How to use your shopping list"
    text="Save sales and add grocery items to plan your next trip to Greyvale Market"
  >
    <Image source={{ uri: phoneWithList }} style={styles.phone} />
  </Slide>
);

const ways = [
  { icon: tapIt, title: 'Tap it', text: 'Add sales from the Savings tab' },
  { icon: typeIt, title: 'Type it', text: 'Type it in your list' },
  { icon: sayIt, title: 'Say it', text: '“Norra, add kale”' },
];

export const OnboardingSlideTwo = () => (
  <Slide
    background={hillsAtDawn}
    title="3 ways to add items"
    text="You can also find items you add to this list in the Corvane and Norra apps"
  >
    <View style={styles.ways}>
      {ways.map(({ icon, title, text }) => (
        <View key={title} style={styles.way}>
          <Image source={{ uri: icon }} style={styles.icon} />
          <View style={styles.wayTexts}>
            <HostText style={styles.wayTitle} maxFontSizeMultiplier={1.5}>
              {title}
            </HostText>
            <HostText style={styles.wayText} maxFontSizeMultiplier={1.5}>
              {text}
            </HostText>
          </View>
        </View>
      ))}
    </View>
  </Slide>
);

type SlideProps = { background: string; title: string; text: string; children: ReactNode };

const Slide = ({ background, title, text, children }: SlideProps) => (
  <ScrollView>
    <View style={styles.showcase}>
      <Image source={{ uri: background }} style={styles.background} />
      {children}
    </View>
    <View style={styles.explanation}>
      <HostText style={styles.title} accessibilityRole="header">
        {title}
      </HostText>
      <HostText style={styles.text}>{text}</HostText>
    </View>
  </ScrollView>
);

const edge = 32;
const styles = StyleSheet.create({
  // Large text may need more.
  showcase: { minHeight: 400, overflow: 'hidden', paddingTop: 45, backgroundColor: '#255d6f' },
  background: { position: 'absolute', top: 0, width: '100%', aspectRatio: 750 / 1334 },
  phone: { position: 'absolute', top: 44, alignSelf: 'center', width: 223, height: 452 },

  ways: { alignSelf: 'center', width: '100%', maxWidth: 390, paddingHorizontal: edge, paddingBottom: 45, gap: 20 },
  way: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  icon: { width: 90, height: 90 },
  wayTexts: { flex: 1 },
  wayTitle: { color: 'white', fontFamily: FONTS.CIRCULAR_STD_BOLD, fontSize: 20, lineHeight: 26 },
  wayText: { color: 'white', fontSize: 15, lineHeight: 22 },

  explanation: { alignItems: 'center', paddingHorizontal: edge, paddingVertical: 40, gap: 12 },
  title: {
    color: COLORS.black,
    fontFamily: FONTS.CIRCULAR_STD_BOLD,
    fontSize: 22,
    lineHeight: 28,
    textAlign: 'center',
  },
  text: { color: COLORS.black, fontSize: 16, lineHeight: 24, maxWidth: 330, textAlign: 'center' },
});
