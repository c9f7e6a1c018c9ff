import { useEffect } from 'react';
import { Image, Pressable, StyleSheet } from 'react-native';
import { caret } from '../pictures/caret';
import { HostText } from './HostText';
import { COLORS } from './look';
import { OnboardingSlideOne, OnboardingSlideTwo } from './OnboardingSlides';
import { Pager } from './Pager';

const slides = [<OnboardingSlideOne key="one" />, <OnboardingSlideTwo key="two" />];

export function OnboardingPage({ onStart, onDone }: { onStart: () => void; onDone: () => void }) {
  useEffect(onStart, [onStart]);
  return (
    <Pager
      pages={slides}
      renderControl={(slide, onNext) =>
        slide < slides.length - 1 ? (
          <Pressable style={styles.button} accessibilityRole="button" onPress={onNext}>
            <HostText style={styles.label} allowFontScaling={false}>
              Next
            </HostText>
            <Image source={{ uri: caret }} style={styles.caret} />
          </Pressable>
        ) : (
          <Pressable style={styles.button} accessibilityRole="button" onPress={onDone}>
            <HostText style={styles.label} allowFontScaling={false}>
              Done
            </HostText>
          </Pressable>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 44, minWidth: 44, paddingHorizontal: 24 },
  label: { color: COLORS.mossGreen, fontSize: 17, lineHeight: 24 },
  caret: { width: 9, height: 15, marginStart: 9 },
});
