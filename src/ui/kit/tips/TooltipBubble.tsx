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
import { type Box, placeBubble } from './placeBubble';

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
export function TooltipBubble({ anchor, isVisible, ...bubble }: Props) {
  const [anchorBox, setAnchorBox] = useState<Box>();
  const window = useWindowDimensions();
  const pageTop = useInsets().top;
  const timer = useTimer();
  useEffect(() => {
    const measureAnchor = () => {
      anchor.current?.measureInWindow((left, y, width, height) => {
        const x = I18nManager.isRTL ? window.width - left - width : left;
        setAnchorBox((before) => (before?.x === x && before.y === y ? before : { x, y, width, height }));
      });
      // What comes late, such as an advertisement, moves the page below.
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
  // A page that begins below the clock is measured from there, but the layer begins above it.
  const box = { ...anchor, y: anchor.y + useInsets().top - pageTop };
  const placement = placeBubble(box, useWindowDimensions(), yOffset);
  const bubbleStyle = [styles().bubble, useTextSizeFactor() > 1 && styles().wide, contentStyle];
  return (
    <>
      <Pressable style={styles().overlay} {...touchOnlyProps} onPress={onClose} />
      {onPressAnchor && <Pressable style={touchAreaOf(box)} {...touchOnlyProps} onPress={onPressAnchor} />}
      <View style={placement.row} pointerEvents={onPressBubble ? 'box-none' : 'none'}>
        <View style={[styles().arrow, placement.arrow]} />
        {onPressBubble ? (
          <Pressable style={bubbleStyle} role="button" onPress={onPressBubble}>
            {children}
          </Pressable>
        ) : (
          <View style={bubbleStyle} role="alert">
            {children}
          </View>
        )}
      </View>
    </>
  );
}

/** Others go by the bubble, or by the key that closes a layer. */
const touchOnlyProps = { accessible: false, tabIndex: -1 } as const;

function touchAreaOf({ x, y, width, height }: Box): ViewStyle {
  const [beside, above] = [touchPaddingFor(width), touchPaddingFor(height)];
  return {
    position: 'absolute',
    start: x - beside,
    top: y - above,
    width: width + 2 * beside,
    height: height + 2 * above,
  };
}

const styles = themed((theme) => ({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: theme.tooltipOverlayColor },
  arrow: { backgroundColor: theme.backgroundColor },
  bubble: { maxWidth: '80%', padding: 15, borderRadius: 8, backgroundColor: theme.backgroundColor },
  wide: { maxWidth: '100%' },
}));
