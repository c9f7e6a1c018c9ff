import { type ReactElement, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  I18nManager,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { themed } from '~/resources/themed';
import { type Box, bubblePlace } from './bubblePlace';
import { ModalLayer } from './ModalLayer';

type TooltipOptions = { isVisible: boolean; onClose: () => void; contentStyle?: StyleProp<ViewStyle> };

/** The anchor, and beside it, while it is visible, a bubble that goes with the next press anywhere. */
export const renderTooltip = (content: ReactNode, anchor: ReactNode, options: TooltipOptions): ReactElement => (
  <Tooltip content={content} anchor={anchor} {...options} />
);

type Props = TooltipOptions & { content: ReactNode; anchor: ReactNode };

function Tooltip({ content, anchor, isVisible, onClose, contentStyle }: Props) {
  const anchorView = useRef<View>(null);
  const [anchorBox, setAnchorBox] = useState<Box>();
  const window = useWindowDimensions();
  const place = anchorBox && bubblePlace(anchorBox, window);
  useEffect(() => {
    if (!isVisible) return setAnchorBox(undefined);
    anchorView.current?.measureInWindow((left, y, width, height) => {
      const x = I18nManager.isRTL ? window.width - left - width : left;
      setAnchorBox({ x, y, width, height });
    });
  }, [isVisible, window]);

  return (
    <>
      <View ref={anchorView} collapsable={false}>
        {anchor}
      </View>
      <ModalLayer isVisible={isVisible && place !== undefined} animationType="fade" onRequestClose={onClose}>
        <Pressable style={styles().overlay} accessible={false} onPress={onClose} />
        {place && (
          <View style={place.row} pointerEvents="none">
            <View style={[styles().arrow, place.arrow]} />
            <View style={[styles().bubble, contentStyle]} role="alert">
              {content}
            </View>
          </View>
        )}
      </ModalLayer>
    </>
  );
}

const styles = themed((theme) => ({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: theme.tooltipOverlayColor },
  arrow: { backgroundColor: theme.backgroundColor },
  bubble: { maxWidth: '80%', padding: 15, borderRadius: 8, backgroundColor: theme.backgroundColor },
}));
