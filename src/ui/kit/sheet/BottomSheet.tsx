import {
  type ComponentProps,
  cloneElement,
  memo,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react';
import { Animated, Dimensions, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useInsets } from '~/platform/insets';
import { systemTimers } from '~/platform/time';
import { themed } from '~/resources/themed';
import { FlashBanner } from '../banners/FlashBanner';
import { PlainBanner, type PlainBannerProps } from '../banners/PlainBanner';
import { TimedMessageBanner } from '../banners/TimedMessageBanner';
import { Toast } from '../banners/Toast';
import { clipped } from '../crossPlatform/clipped';
import { createIntendedTaps, type IntendedTaps, IntendedTapsContext } from '../intendedTaps';
import { ModalLayer, useLayerKeyboardOverlap } from '../ModalLayer';
import { useTextSizeFactor } from '../text/textSizeFactor';
import { useLatest } from '../useLatest';
import { DismissArea } from './DismissArea';
import { createSheet, type Sheet, type SheetListeners, type SheetState } from './sheet';
import { createSheetMotion } from './sheetMotion';
import { createSheetPan } from './sheetPan';
import { maxSheetHeight } from './sheetRules';
import { useStateWithCallback } from './useStateWithCallback';

type BannerListeners = Pick<PlainBannerProps, 'onLoadTopBanner' | 'onUnLoadTopBanner'>;

type Props = SheetListeners &
  BannerListeners & {
    /** The page passes it to `bottomSheetManager`. */
    ref?: Ref<Sheet>;
    backgroundColor?: string;
    roundedEdges?: boolean;
    shadow?: boolean;
  };

/** The screen's one bottom sheet, mounted once. Features open it through `bottomSheetManager`. */
export const BottomSheet = memo(function BottomSheet({
  ref,
  backgroundColor,
  roundedEdges,
  shadow,
  ...listeners
}: Props) {
  const [taps] = useState(createIntendedTaps);
  const { sheet, state, height } = useSheet(listeners, taps);
  const [pan] = useState(() => createSheetPan(sheet));
  useImperativeHandle(ref, () => sheet, [sheet]);

  const { areTouchesIgnored, heights } = state;
  const { initial, settled } = heights;
  useLayoutEffect(() => {
    if (!areTouchesIgnored && settled > 0) taps.recordMotion();
  }, [taps, areTouchesIgnored, settled]);
  const { dimming, caption } = useMemo(() => appearance(height, initial), [height, initial]);
  const bodyStyle = [
    roundedEdges && styles().roundedEdges,
    shadow && styles().shadow,
    backgroundColor && { backgroundColor },
  ];

  return (
    <ModalLayer isVisible={state.isShown} onRequestClose={sheet.hideBottomSheet}>
      {/* Unmount the content at once: the layer itself may take a moment longer to close. */}
      {state.isShown && (
        <Toast>
          {/* In reverse order, so that keyboard and screen reader start in the sheet. */}
          <View style={styles().layers} pointerEvents={areTouchesIgnored ? 'none' : 'auto'}>
            <Animated.View style={[styles().overlay, { opacity: dimming }]} />
            <Body style={[bodyStyle, { height }]} state={state} pan={pan}>
              <IntendedTapsContext value={taps}>
                <Content state={state} sheet={sheet} />
              </IntendedTapsContext>
            </Body>
            <Animated.View style={[styles().outside, { opacity: caption }]}>
              <DismissArea dismissButtonText={state.dismissButtonText} onDismiss={sheet.hideBottomSheet} />
            </Animated.View>
          </View>
          <TopMessages state={state} listeners={listeners} />
        </Toast>
      )}
    </ModalLayer>
  );
});

type BodyProps = {
  style: ComponentProps<typeof Animated.View>['style'];
  state: SheetState;
  pan: ReturnType<typeof createSheetPan>;
  children: ReactNode;
};

function Body({ style, state: { heights, windowHeight }, pan, children }: BodyProps) {
  const keyboardOverlap = useLayerKeyboardOverlap();
  // The content keeps its height while the sheet opens and closes: the animation only reveals it.
  const minHeight = Math.max(0, Math.min(heights.initial, heights.maximum) - keyboardOverlap);
  const maxHeight = Math.max(0, maxSheetHeight(windowHeight) - keyboardOverlap);
  return (
    <Animated.View
      ref={pan.ref}
      style={[styles().body, style, keyboardOverlap > 0 && { maxHeight }]}
      {...pan.panHandlers}
    >
      <View style={[styles().content, { minHeight }]}>{children}</View>
    </Animated.View>
  );
}

function useSheet(listeners: SheetListeners, taps: IntendedTaps) {
  const latest = useLatest({ listeners, textSizeFactor: useTextSizeFactor() });
  const [renderedState, render] = useStateWithCallback<SheetState>();
  const [height] = useState(() => new Animated.Value(0));
  const [sheet] = useState(() =>
    createSheet(
      {
        render,
        motion: createSheetMotion(height),
        timers: systemTimers,
        textSizeFactor: () => latest.current.textSizeFactor,
        beforeResize: taps.recordPositions,
        listeners: () => latest.current.listeners,
      },
      Dimensions.get('window').height,
    ),
  );
  const windowHeight = useWindowDimensions().height;
  useEffect(() => sheet.fitWindow(windowHeight), [sheet, windowHeight]);
  useEffect(() => sheet.dispose, [sheet]);
  return { sheet, state: renderedState ?? sheet.initialState, height };
}

/** Dims the page and fades in the caption while the sheet rises to its initial height. */
function appearance(height: Animated.Value, initial: number) {
  const upTo = (opacity: number) =>
    height.interpolate({ inputRange: [0, initial], outputRange: [0, opacity], extrapolate: 'clamp' });
  return { dimming: upTo(0.65), caption: upTo(1) };
}

function Content({ state, sheet }: { state: SheetState; sheet: Sheet }) {
  const { content, isScrollEnabled, close } = state;
  const { enableBottomSheetSwipe } = sheet;
  return useMemo(
    () => content && cloneElement(content, { isScrollEnabled, enableBottomSheetSwipe, close }),
    [content, isScrollEnabled, enableBottomSheetSwipe, close],
  );
}

function TopMessages({ state, listeners }: { state: SheetState; listeners: BannerListeners }) {
  const { overlayTextContent, heights, windowHeight } = state;
  const hasSpaceAbove = heights.settled < maxSheetHeight(windowHeight);
  return (
    <View style={[styles().topMessages, { top: useInsets().top }]}>
      <FlashBanner />
      <TimedMessageBanner />
      {overlayTextContent && hasSpaceAbove && <PlainBanner text={overlayTextContent} {...listeners} />}
    </View>
  );
}

const styles = themed((theme) => ({
  layers: { flex: 1, flexDirection: 'column-reverse' },
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: theme.overlayBackgroundColor },
  outside: { flex: 1 },
  body: { ...clipped, backgroundColor: theme.backgroundColor },
  roundedEdges: { borderTopStartRadius: 10, borderTopEndRadius: 10 },
  shadow: { boxShadow: `0 0 3px ${theme.shadowColor}` },
  content: { flex: 1 },
  // Above toasts: the toast for a change may still be visible when the change fails.
  topMessages: { position: 'absolute', start: 0, end: 0, zIndex: 10_000, elevation: 10_000 },
}));
