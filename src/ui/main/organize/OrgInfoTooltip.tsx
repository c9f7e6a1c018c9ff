import { useState } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { Text } from '~/ui/kit/text/Text';
import { renderTooltip } from '~/ui/kit/tips/renderTooltip';
import { touchTargetFor } from '~/ui/kit/touchTarget';

/** An icon next to an unavailable option. Tapping it explains why. */
export function OrgInfoTooltip({ text, shouldShow }: { text: string; shouldShow: boolean }) {
  const [isVisible, setIsVisible] = useState(false);
  if (!shouldShow) return null;
  return renderTooltip(
    <Text style={styles.text}>{text}</Text>,
    <TouchableOpacity
      style={styles.icon}
      accessibilityRole="button"
      accessibilityLabel={getLocalizedConstants().ACCESS_TOOLTIP}
      onPress={() => setIsVisible(true)}
    >
      <ImageIcon image="SHOW_MORE_ICON" />
    </TouchableOpacity>,
    { isVisible, onClose: () => setIsVisible(false) },
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 12, lineHeight: 16 },
  icon: { ...touchTargetFor(16), marginTop: 2 },
});
