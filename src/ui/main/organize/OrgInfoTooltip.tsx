import { useState } from 'react';
import { TouchableOpacity, useWindowDimensions } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { Text } from '~/ui/kit/text/Text';
import { renderTooltip } from '~/ui/kit/tips/renderTooltip';
import { touchPaddingFor, touchTargetFor } from '~/ui/kit/touchTarget';
import { windowStyles } from '~/ui/kit/windowStyles';
import { chipMarginTop } from './BottomSheetSection';

const ICON_SIZE = 16;

/** An icon next to an unavailable option. Tapping it explains why. */
export function OrgInfoTooltip({ text, shouldShow }: { text: string; shouldShow: boolean }) {
  const [isVisible, setIsVisible] = useState(false);
  const styles = getStyles(useWindowDimensions());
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

const getStyles = windowStyles((_, { ofWidth }) => ({
  text: { fontSize: 12, lineHeight: 16 },
  // With the same upper margin as the chip, it is centered next to it.
  icon: { ...touchTargetFor(ICON_SIZE), marginTop: ofWidth(chipMarginTop) - touchPaddingFor(ICON_SIZE) },
}));
