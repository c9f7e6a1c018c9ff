import { useCallback, useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { hillsAtDusk } from '../imageData/hillsAtDusk';
import { logo } from '../imageData/logo';
import { EVENT } from '../services/counters';
import type { HostServices } from '../services/hostServices';
import { COLORS, FONTS } from './brandStyles';
import { HostText } from './HostText';
import { PackageVersion } from './PackageVersion';

const benefits = [
  'Plan your shopping trip and save your favorite sales.',
  'Keep all of your groceries organized by department.',
  'Quick-swipe items to check them off as you grab them in-store.',
];

/** Has no button: customers sign in on the app's account tab. */
export function SignedOutPage({ services }: { services: HostServices }) {
  const { environmentServiceImpl, KOVALogger } = services;
  const onFailure = useCallback(() => KOVALogger.logCounterToKOVA(EVENT.GET_PACKAGE_VERSION_ERROR, 1), [KOVALogger]);
  const [height, setHeight] = useState(0);
  return (
    <View style={styles.page}>
      <ScrollView
        testID="UnAuthPage"
        contentContainerStyle={styles.content}
        onLayout={(event) => setHeight(event.nativeEvent.layout.height)}
      >
        <View style={[styles.showcase, { minHeight: (height * 2) / 3 }]}>
          <Image source={{ uri: hillsAtDusk }} style={styles.background} />
          <Image
            source={{ uri: logo }}
            style={styles.logo}
            accessible
            accessibilityLabel="Greyvale Market with Corvane"
          />
          <HostText style={styles.title} accessibilityRole="header">
            The Shopping List makes your trip to Greyvale Market easy.
          </HostText>
          {benefits.map((benefit) => (
            <View key={benefit} style={styles.benefit}>
              <HostText style={styles.benefitText}>{'• '}</HostText>
              <HostText style={[styles.benefitText, styles.wraps]}>{benefit}</HostText>
            </View>
          ))}
        </View>
        <View style={styles.tips}>
          <View style={styles.rule} />
          <HostText style={styles.tip}>
            To use this feature, head to the account tab and sign in with your Corvane account.
          </HostText>
        </View>
      </ScrollView>
      <PackageVersion
        getVersion={environmentServiceImpl.getPackageVersionAsync}
        onFailure={onFailure}
        style={styles.version}
      />
    </View>
  );
}

const edge = 32;
const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1 },
  showcase: { backgroundColor: '#255d6f', overflow: 'hidden', paddingHorizontal: edge, paddingVertical: 45 },
  // As wide as the page. `minHeight` also covers a showcase that large text has made higher than the image.
  background: { position: 'absolute', top: 0, start: 0, end: 0, aspectRatio: 750 / 1334, minHeight: '100%' },
  logo: { width: 180, height: 45, marginBottom: 35 },
  title: {
    color: 'white',
    fontFamily: FONTS.CIRCULAR_STD_BOLD,
    fontSize: 28,
    letterSpacing: -0.2,
    lineHeight: 35,
    maxWidth: 560, // two even lines on a tablet
    marginBottom: 26,
  },
  benefit: { flexDirection: 'row', marginBottom: 12 },
  benefitText: { color: 'white', fontSize: 16, lineHeight: 23, minWidth: 16 },
  wraps: { flex: 1 },
  tips: { flexGrow: 1, paddingHorizontal: edge, paddingTop: 32, paddingBottom: 48 },
  rule: { width: 48, height: 2, backgroundColor: COLORS.black, marginBottom: 18 },
  tip: { color: COLORS.black, fontSize: 16, lineHeight: 24 },
  // Needs a background: on small phones it overlaps the showcase.
  version: { borderTopStartRadius: 8, backgroundColor: 'white', color: COLORS.black },
});
