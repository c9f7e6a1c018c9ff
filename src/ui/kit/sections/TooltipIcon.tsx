import { useState } from 'react';
import { Image, Pressable, View } from 'react-native';
import { getImageManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { Text } from '~/ui/kit/text/Text';
import { renderTooltip } from '~/ui/kit/tips/renderTooltip';
import { touchTargetFor } from '~/ui/kit/touchTarget';

/** An icon next to a heading. Tapping it explains the heading in a bubble. */
export function TooltipIcon({ tooltip }: { tooltip: string }) {
  const [isOpen, setIsOpen] = useState(false);
  const bubble = renderTooltip(
    <Text style={styles().text} allowFontScaling={false}>
      {tooltip}
    </Text>,
    <Pressable
      style={styles().touchArea}
      accessibilityRole="button"
      accessibilityLabel={tooltip}
      onPress={() => setIsOpen(true)}
    >
      <Image source={{ uri: getImageManager().getImageUri('SHOW_MORE_ICON') }} style={styles().icon} />
    </Pressable>,
    { isVisible: isOpen, onClose: () => setIsOpen(false), contentStyle: styles().bubble },
  );
  return <View style={styles().container}>{bubble}</View>;
}

const iconSize = 16;
const styles = themed((theme) => ({
  container: { marginStart: 9, marginTop: 2 },
  touchArea: touchTargetFor(iconSize),
  icon: { width: iconSize, height: iconSize },
  bubble: { width: 212 },
  text: { color: theme.recommendationsTooltipTextColor, fontSize: 12, lineHeight: 16 },
}));
