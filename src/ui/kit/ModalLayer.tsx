import { createContext, type ReactNode, useContext, useEffect, useRef, useSyncExternalStore } from 'react';
import { Modal, type ModalProps, StyleSheet, View } from 'react-native';
import { createObservableState } from '~/core/observableState';
import { InsetsProvider } from '~/platform/insets';
// Phones load code when it is first used: that would be too late to see a layer take the focus.
import '~/platform/windowFocus';
import { useInertBackground } from './crossPlatform/useInertBackground';

type Props = Pick<ModalProps, 'animationType'> & {
  isVisible: boolean;
  /** The customer pressed the platform's back button, or the escape key. */
  onRequestClose: () => void;
  children: ReactNode;
};

/** How many layers lie over the page, and which of them a view is on. */
const layerState = createObservableState({ layers: 0 });
const LayerContext = createContext(0);

/** How many layers cover the one that the component is on. */
export const useLayersAbove = (): number =>
  useSyncExternalStore(layerState.subscribe, layerState.get).layers - useContext(LayerContext);

/** A transparent layer over the whole window. While it shows, nothing below it can be reached. */
export function ModalLayer({ isVisible, animationType, children, ...others }: Props) {
  const layer = useRef<View>(null);
  const layersBelow = useContext(LayerContext);
  useInertBackground(isVisible, layer);
  useEffect(() => {
    if (!isVisible) return;
    layerState.set({ layers: layerState.get().layers + 1 });
    return () => layerState.set({ layers: layerState.get().layers - 1 });
  }, [isVisible]);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={allOrientations}
      visible={isVisible}
      // It goes at once: what follows may need a layer, and iPhones show none beside one that is still fading.
      animationType={isVisible ? animationType : 'none'}
      {...others}
    >
      {/* The layer may reach under bars between which the page stays. */}
      <InsetsProvider>
        {/* Browsers put the focus on the first thing that can have it. Were that a field, its keys would come up. */}
        <View tabIndex={-1} />
        <View ref={layer} style={StyleSheet.absoluteFill} accessibilityViewIsModal>
          <LayerContext value={layersBelow + 1}>{children}</LayerContext>
        </View>
      </InsetsProvider>
    </Modal>
  );
}

// Without them an iPad turns the page below upright.
const allOrientations: ModalProps['supportedOrientations'] = ['portrait', 'portrait-upside-down', 'landscape'];
