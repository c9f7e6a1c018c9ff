import { createContext, type ReactNode, useContext, useEffect, useRef, useSyncExternalStore } from 'react';
import { Modal, type ModalProps, StyleSheet, View } from 'react-native';
import { createObservableState } from '~/core/observableState';
import { InsetsProvider } from '~/platform/insets';
import { useKeyboardOverlap } from '~/platform/keyboard';
// Import it eagerly: Metro loads modules on first use, too late to see a layer take the focus.
import '~/platform/windowFocus';
import { useInertBackground } from './crossPlatform/useInertBackground';
import { useLayerName } from './crossPlatform/useLayerName';

type Props = Pick<ModalProps, 'animationType'> & {
  isVisible: boolean;
  /** Called for Android's back button, the Escape key, and VoiceOver's gesture to go back. */
  onRequestClose: () => void;
  children: ReactNode;
};

const openLayers = createObservableState({ count: 0 });

export const countOpenLayers = (): number => openLayers.get().count;

/** The layer that contains a view: 0 is the page, 1 the first layer above it. */
const LayerContext = createContext(0);

/** The number of open layers above the one that contains the component. */
export const useLayersAbove = (): number =>
  useSyncExternalStore(openLayers.subscribe, openLayers.get).count - useContext(LayerContext);

const KeyboardOverlapContext = createContext(0);

/** The height that the layer around the component leaves free for Android's keyboard, in points. */
export const useLayerKeyboardOverlap = (): number => useContext(KeyboardOverlapContext);

/** A transparent layer over the whole window. While it is open, the views below can't be tapped or focused. */
export function ModalLayer({ isVisible, animationType, children, ...others }: Props) {
  const layer = useRef<View>(null);
  const layersBelow = useContext(LayerContext);
  const keyboardOverlap = useKeyboardOverlap(layer);
  useInertBackground(isVisible, layer);
  useLayerName(isVisible, layer);
  useEffect(() => {
    if (!isVisible) return;
    openLayers.set({ count: openLayers.get().count + 1 });
    return () => openLayers.set({ count: openLayers.get().count - 1 });
  }, [isVisible]);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={allOrientations}
      visible={isVisible}
      // Close without animation: iOS can't show the next layer while this one still fades.
      animationType={isVisible ? animationType : 'none'}
      {...others}
    >
      {/* Needs its own insets: unlike the page, the layer may extend under the system's bars. */}
      <InsetsProvider>
        {/* Browsers focus the first focusable element. If that were a field, the keyboard would open. */}
        <View tabIndex={-1} />
        {/* Use a padding: if the measured view shrank, the next keyboard event would find no overlap. */}
        <View
          ref={layer}
          style={[StyleSheet.absoluteFill, { paddingBottom: keyboardOverlap }]}
          accessibilityViewIsModal
          onAccessibilityEscape={others.onRequestClose}
        >
          <LayerContext value={layersBelow + 1}>
            <KeyboardOverlapContext value={keyboardOverlap}>{children}</KeyboardOverlapContext>
          </LayerContext>
        </View>
      </InsetsProvider>
    </Modal>
  );
}

// By default, a layer is portrait only and makes an iPad rotate the page below.
const allOrientations: ModalProps['supportedOrientations'] = ['portrait', 'portrait-upside-down', 'landscape'];
