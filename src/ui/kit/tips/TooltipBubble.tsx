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
import { useInsets } from '~/platform/insets';
import { themed } from '~/resources/themed';
import { ModalLayer } from '../ModalLayer';
import { useTextSizeFactor } from '../text/textSizeFactor';
import { touchPaddingFor } from '../touchTarget';
import { useTimer } from '../useTimer';
import { type Box, cornerRadius, placeBubble } from './placeBubble';

/** A ref to a view or an image. */
export type Anchor = RefObject<Pick<View, 'measureInWindow'> | null>;

type Props = {
  anchor: Anchor;
  isVisible: boolean;
  /** Called for a tap outside the bubble, and if `ModalLayer` requests it. */
  onClose: () => void;
  /** Called instead of `onClose` for a tap on the bubble, or on the anchor. */
  onPressBubble?: () => void;
  onPressAnchor?: () => void;
  yOffset?: number | undefined;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A bubble next to its anchor, above the dimmed page. */
export function TooltipBubble({ anchor, isVisible, ...bubble }: Props) {
  const [anchorBox, setAnchorBox] = useState<Box>();
  const window = useWindowDimensions();
  const pageTop = useInsets().top;
  const timer = useTimer();
  useEffect(() => {
    const measureAnchor = () => {
      anchor.current?.measureInWindow((left, y, width, height) => {
        const x = I18nManager.isRTL ? window.width - left - width : left;
        setAnchorBox((previous) => (previous?.x === x && previous.y === y ? previous : { x, y, width, height }));
      });
      // Keep measuring: late content, such as an ad, can move the anchor.
      timer.start(measureAnchor, 200);
    };
    if (isVisible) measureAnchor();
    else setAnchorBox(undefined);
    return timer.stop;
  }, [anchor, isVisible, window, timer]);

  return (
    <ModalLayer isVisible={isVisible && anchorBox !== undefined} animationType="fade" onRequestClose={bubble.onClose}>
      {anchorBox && <Bubble {...bubble} anchor={anchorBox} pageTop={pageTop} />}
    </ModalLayer>
  );
}

type BubbleProps = Omit<Props, 'anchor' | 'isVisible'> & { anchor: Box; pageTop: number };

function Bubble({ anchor, pageTop, yOffset, contentStyle, children, onClose, ...presses }: BubbleProps) {
  const { onPressBubble, onPressAnchor } = presses;
  // The anchor was measured in the page, which may begin below the status bar. The layer begins at the screen's top.
  const box = { ...anchor, y: anchor.y + useInsets().top - pageTop };
  const placement = placeBubble(box, useWindowDimensions(), yOffset);
  const bubbleStyle = [styles().bubble, useTextSizeFactor() > 1 && styles().wide, contentStyle];
  return (
    <>
      <Pressable style={styles().overlay} {...touchOnlyProps} onPress={onClose} />
      {onPressAnchor && <Pressable style={touchAreaOf(box)} {...touchOnlyProps} onPress={onPressAnchor} />}
      <View style={placement.row} pointerEvents={onPressBubble ? 'box-none' : 'none'}>
        <View style={[styles().arrow, placement.arrow]} />
        <View style={placement.before} pointerEvents="none" />
        {onPressBubble ? (
          <Pressable style={bubbleStyle} role="button" onPress={onPressBubble}>
            {children}
          </Pressable>
        ) : (
          <View style={bubbleStyle} role="alert">
            {children}
          </View>
        )}
        <View style={placement.after} pointerEvents="none" />
      </View>
    </>
  );
}

/** Screen readers and keyboards use the bubble instead, or the gesture or key that closes a layer. */
const touchOnlyProps = { accessible: false, tabIndex: -1 } as const;

function touchAreaOf({ x, y, width, height }: Box): ViewStyle {
  const [horizontal, vertical] = [touchPaddingFor(width), touchPaddingFor(height)];
  return {
    position: 'absolute',
    start: x - horizontal,
    top: y - vertical,
    width: width + 2 * horizontal,
    height: height + 2 * vertical,
  };
}

const styles = themed((theme) => ({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: theme.tooltipOverlayColor },
  arrow: { backgroundColor: theme.backgroundColor },
  bubble: {
    flexShrink: 1,
    maxWidth: '80%',
    padding: 15,
    borderRadius: cornerRadius,
    backgroundColor: theme.backgroundColor,
  },
  wide: { maxWidth: '100%' },
}));
