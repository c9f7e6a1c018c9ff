import { type ReactNode, useRef } from 'react';
import { Modal, type ModalProps, StyleSheet, View } from 'react-native';
import { useHiddenBackground } from './useHiddenBackground';

type Props = Pick<ModalProps, 'animationType'> & {
  isVisible: boolean;
  /** The customer pressed the platform's back button, or the escape key. */
  onRequestClose: () => void;
  children: ReactNode;
};

/** A transparent layer over the whole window. While it shows, nothing below it can be reached. */
export function ModalLayer({ isVisible, children, ...others }: Props) {
  const layer = useRef<View>(null);
  useHiddenBackground(isVisible, layer);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={allOrientations}
      visible={isVisible}
      {...others}
    >
      <View ref={layer} style={StyleSheet.absoluteFill} accessibilityViewIsModal>
        {children}
      </View>
    </Modal>
  );
}

// Without them an iPad turns the page below upright.
const allOrientations: ModalProps['supportedOrientations'] = ['portrait', 'portrait-upside-down', 'landscape'];
