import { ScrollView, StyleSheet, View } from 'react-native';
import { FlashBanner } from '~/ui/kit/banners/FlashBanner';
import { TimedMessageBanner } from '~/ui/kit/banners/TimedMessageBanner';
import { Toast } from '~/ui/kit/banners/Toast';
import { BottomSheet } from '~/ui/kit/sheet/BottomSheet';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { Text } from '~/ui/kit/text/Text';
import { Banners } from './Banners';
import { Buttons } from './Buttons';
import { Images } from './Images';
import { Reload } from './Reload';
import { Rows } from './Rows';
import { Sheets } from './Sheets';

const sections = { Sheets, Banners, Reload, Buttons, Rows, Images };

export function Gallery() {
  return (
    <Toast>
      <View style={styles.page}>
        <FlashBanner />
        <TimedMessageBanner />
        <BottomSheet
          ref={bottomSheetManager.setBottomSheetRef}
          onHideBottomsheet={bottomSheetManager.onHideBottomsheet}
        />
        <ScrollView>
          {Object.entries(sections).map(([name, Section]) => (
            <View key={name} style={styles.section}>
              <Text style={styles.heading} role="heading">
                {name}
              </Text>
              <Section />
            </View>
          ))}
        </ScrollView>
      </View>
    </Toast>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  section: { paddingBottom: 24 },
  heading: { padding: 16, fontSize: 22, lineHeight: 26 },
});
