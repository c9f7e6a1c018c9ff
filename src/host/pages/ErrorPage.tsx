import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { nativeModule } from '~/platform/native';
import { hillsAtDawn } from '../imageData/hillsAtDawn';
import { COLORS, FONTS } from './brandStyles';
import { HostText } from './HostText';
import { PackageVersion } from './PackageVersion';

/** Asks the app directly: the shell's own services may be what has failed. */
const getVersionFromApp = async () => nativeModule('Environment').getPackageVersionAsync();

export function ErrorPage({ onReset }: { onReset: () => void }) {
  return (
    <View style={styles.page}>
      <Image source={{ uri: hillsAtDawn }} style={styles.background} resizeMode="cover" />
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.above} />
        <HostText style={styles.title} accessibilityRole="header">
          Oh snap!
        </HostText>
        <HostText style={styles.description}>
          Something went wrong and we’re working on fixing it. Please try again.
        </HostText>
        <Pressable style={styles.button} accessibilityRole="button" onPress={onReset}>
          <HostText style={styles.label}>{' Try again '}</HostText>
        </Pressable>
        <View style={styles.below} />
      </ScrollView>
      <PackageVersion getVersion={getVersionFromApp} style={styles.version} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#255d6f' },
  background: { position: 'absolute', width: '100%', height: '100%' },
  content: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 32 },
  // A little above the middle, where the sky is.
  above: { flexGrow: 2, minHeight: 32 },
  below: { flexGrow: 3, minHeight: 32 },
  title: { color: 'white', fontFamily: FONTS.CIRCULAR_STD_BOLD, fontSize: 28, lineHeight: 35, marginBottom: 10 },
  description: { color: 'white', fontSize: 16, lineHeight: 24, maxWidth: 310, textAlign: 'center', marginBottom: 32 },
  button: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 28,
    paddingVertical: 8,
    borderRadius: 24,
    backgroundColor: 'white',
  },
  label: { color: COLORS.mossGreen, fontFamily: FONTS.CIRCULAR_STD_BOLD, fontSize: 16, lineHeight: 24 },
  version: { color: 'white' },
});
