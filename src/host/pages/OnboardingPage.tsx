import { useEffect, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { PageDots, Pager, type PagerRef } from '~/ui/kit/Pager';
import { caret } from '../imageData/caret';
import { COLORS } from './brandStyles';
import { HostText } from './HostText';
import { OnboardingSlideOne, OnboardingSlideTwo } from './OnboardingSlides';

const slides = [<OnboardingSlideOne key="one" />, <OnboardingSlideTwo key="two" />];

export function OnboardingPage({ onStart, onDone }: { onStart: () => void; onDone: () => void }) {
  useEffect(onStart, [onStart]);
  const pager = useRef<PagerRef>(null);
  const [slide, setSlide] = useState(0);
  const isLast = slide === slides.length - 1;
  return (
    <>
      <Pager ref={pager} pages={slides} onPageChange={setSlide} />
      <View style={styles.footer}>
        <View style={styles.dots}>
          <PageDots count={slides.length} current={slide} activeColor={COLORS.mossGreen} />
        </View>
        <Pressable accessibilityRole="button" onPress={isLast ? onDone : () => pager.current?.goToPage(slide + 1)}>
          {/* Remount the content with its new meaning: then a double tap on "Next" doesn't hit "Done". Without
              `collapsable={false}`, phones drop this view, because it only lays out its children. */}
          <View key={slide} style={styles.button} collapsable={false}>
            <HostText style={styles.label} allowFontScaling={false}>
              {isLast ? 'Done' : 'Next'}
            </HostText>
            {!isLast && <Image source={{ uri: caret }} style={styles.caret} />}
          </View>
        </Pressable>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  footer: { minHeight: 60, alignItems: 'flex-end', justifyContent: 'center' },
  dots: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 44, minWidth: 44, paddingHorizontal: 24 },
  label: { color: COLORS.mossGreen, fontSize: 17, lineHeight: 24 },
  caret: { width: 9, height: 15, marginStart: 9 },
});
