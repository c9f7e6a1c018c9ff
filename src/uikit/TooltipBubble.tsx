import { type ReactNode, type RefObject, useEffect, useState } from 'react';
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
import { roomBeside } from './touchRoom';

/** Views and images alike. */
export type Anchor = RefObject<Pick<View, 'measureInWindow'> | null>;

type Props = {
  anchor: Anchor;
  isVisible: boolean;
  /** The customer has pressed somewhere. */
  onClose: () => void;
  /** A press on the bubble or on the anchor can mean something else. */
  onPressBubble?: () => void;
  onPressAnchor?: () => void;
  yOffset?: number | undefined;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A bubble beside its anchor, over the darkened page. */
export function TooltipBubble({ anchor, isVisible, onClose, yOffset, contentStyle, children, ...presses }: Props) {
  const { onPressBubble, onPressAnchor } = presses;
  const [anchorBox, setAnchorBox] = useState<Box>();
  const window = useWindowDimensions();
  const place = anchorBox && bubblePlace(anchorBox, window, yOffset);
  useEffect(() => {
    if (!isVisible) return setAnchorBox(undefined);
    anchor.current?.measureInWindow((left, y, width, height) => {
      const x = I18nManager.isRTL ? window.width - left - width : left;
      setAnchorBox({ x, y, width, height });
    });
  }, [anchor, isVisible, window]);

  return (
    <ModalLayer
      isVisible={isVisible && place !== undefined}
      animationType={onPressBubble ? 'none' : 'fade'}
      onRequestClose={onClose}
    >
      {/* First, since the first is what keyboard and screen reader find. */}
      {place && (
        <View style={[place.row, styles().above]} pointerEvents={onPressBubble ? 'box-none' : 'none'}>
          <View style={[styles().arrow, place.arrow]} />
          {onPressBubble ? (
            <Pressable style={[styles().bubble, contentStyle]} role="button" onPress={onPressBubble}>
              {children}
            </Pressable>
          ) : (
            <View style={[styles().bubble, contentStyle]} role="alert">
              {children}
            </View>
          )}
        </View>
      )}
      {anchorBox && onPressAnchor && (
        <Pressable
          style={[touchAreaOf(anchorBox), styles().above]}
          accessible={false}
          tabIndex={-1}
          onPress={onPressAnchor}
        />
      )}
      <Pressable style={styles().overlay} accessible={false} onPress={onClose} />
    </ModalLayer>
  );
}

function touchAreaOf({ x, y, width, height }: Box): ViewStyle {
  const [beside, above] = [roomBeside(width), roomBeside(height)];
  return {
    position: 'absolute',
    start: x - beside,
    top: y - above,
    width: width + 2 * beside,
    height: height + 2 * above,
  };
}

// Browsers frame what has the focus, and here the bubble stands out already.
const unframed = { outlineWidth: 0 };

const styles = themed((theme) => ({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: theme.tooltipOverlayColor, ...unframed },
  above: { zIndex: 1 },
  arrow: { backgroundColor: theme.backgroundColor },
  bubble: { maxWidth: '80%', padding: 15, borderRadius: 8, backgroundColor: theme.backgroundColor, ...unframed },
}));
