import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { themed } from '~/resources/themed';
import { ModalLayer } from '../ModalLayer';
import { TESTING_PREFIX } from '../testIds';
import { Text } from '../text/Text';
import { touchTargetFor } from '../touchTarget';

type Props = {
  title: string;
  message: string;
  /** The buttons below the message. */
  children: ReactNode;
  onDismiss: () => void;
  isCloseButtonAccessible?: boolean | undefined;
  closeButtonLabel?: string | undefined;
  testID?: string | undefined;
  /** Prefix of all test ids inside. */
  testPrefix?: string;
};

/** A dialog with a title, a close button, a message and buttons. */
export function PopoverFrame({ title, message, children, onDismiss, testID, testPrefix, ...closeButton }: Props) {
  const testIdOf = (part: string) => `${testPrefix ?? TESTING_PREFIX}_POPOVER_${part}`;
  return (
    <ModalLayer isVisible animationType="fade" onRequestClose={onDismiss}>
      <View style={styles().layer} testID={testID}>
        <Pressable
          style={styles().background}
          accessible={false}
          tabIndex={-1}
          testID={testIdOf('BACKGROUND_OVERLAY')}
          onPress={onDismiss}
        />
        <View style={styles().box}>
          <View style={[styles().band, styles().header]}>
            <Text style={styles().title} role="heading" testID={testIdOf('TITLE_TEXT')}>
              {title}
            </Text>
            <Pressable
              style={styles().close}
              accessible={closeButton.isCloseButtonAccessible}
              accessibilityRole="button"
              accessibilityLabel={closeButton.closeButtonLabel}
              testID={testIdOf('DISMISS_X_BTN')}
              onPress={onDismiss}
            >
              <Text style={styles().closeText} testID={testIdOf('DISMISS_X_TEXT')}>
                ×
              </Text>
            </Pressable>
          </View>
          <ScrollView style={styles().body} contentContainerStyle={styles().band}>
            <Text style={styles().message} testID={testIdOf('MESSAGE_BODY_TEXT')}>
              {message}
            </Text>
          </ScrollView>
          <View style={[styles().band, styles().footer]}>{children}</View>
        </View>
      </View>
    </ModalLayer>
  );
}

const hairline = {
  borderColor: '#CDCDCD',
  borderTopWidth: StyleSheet.hairlineWidth,
  borderBottomWidth: StyleSheet.hairlineWidth,
};

const styles = themed((theme) => ({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  background: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.75)' },
  box: { maxWidth: '86%', maxHeight: '90%' },
  band: { padding: 13 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderTopStartRadius: 5,
    borderTopEndRadius: 5,
    backgroundColor: '#F3F3F3',
  },
  title: { flexShrink: 1, fontFamily: theme.fontFamilyBold, fontSize: 18, lineHeight: 22 },
  close: { marginStart: 13, ...touchTargetFor(14, 24) },
  closeText: { color: '#888888', fontFamily: theme.fontFamilyBold, fontSize: 24, lineHeight: 24 },
  body: { flexGrow: 0, backgroundColor: 'white', ...hairline },
  message: { color: 'black', fontSize: 15, lineHeight: 20 },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-evenly',
    gap: 10,
    borderBottomStartRadius: 5,
    borderBottomEndRadius: 5,
    backgroundColor: '#F3F3F3',
  },
}));
