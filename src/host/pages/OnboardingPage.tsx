import { useEffect, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { PositionRecorder, useIntendedPress } from '~/ui/kit/intendedTaps';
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
  const press = () => (isLast ? onDone() : pager.current?.goToPage(slide + 1));
  // A quick second tap on "Next" must not hit "Done".
  const pressHandlers = useIntendedPress(press, { isReused: true });
  return (
    <>
      <PositionRecorder causes={[slide]} />
      <Pager ref={pager} pages={slides} onPageChange={setSlide} />
      <View style={styles.footer}>
        <View style={styles.dots}>
          <PageDots count={slides.length} current={slide} activeColor={COLORS.mossGreen} />
        </View>
        <Pressable accessibilityRole="button" {...pressHandlers}>
          <View style={styles.button}>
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
