import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { themed } from '~/resources/themed';
import { PrimaryCUIButton, SecondaryCUIButton } from './buttons/kitButtons';
import { ModalLayer } from './ModalLayer';
import { Text } from './Text';
import { TEST_IDS } from './testIds';
import { touchRoom } from './touchRoom';

export type IPopoverAccessibilityInfo = {
  closeButtonLabel?: string;
  isCloseButtonAccessible?: boolean;
  dismissButtonLabel?: string;
  isDismissButtonAccessible?: boolean;
  actionButtonLabel?: string;
  isActionButtonAccessible?: boolean;
};

export type IPopoverProps = {
  isVisible: boolean;
  title: string;
  message: string;
  dismissOrAckText: string;
  actionText?: string;
  onAction?: () => void;
  /** The popover never closes itself: turn `isVisible` off here. */
  onDismiss: () => void;
  dismissModalBeforeAction?: boolean;
  accessibilityInfo: IPopoverAccessibilityInfo;
  testID?: string;
};

export function Popover(props: IPopoverProps) {
  const { isVisible, title, message, dismissOrAckText, actionText, onAction, onDismiss, accessibilityInfo } = props;
  if (!isVisible) return <View testID={TEST_IDS.POPOVER_VOID} />;
  return (
    <ModalLayer isVisible animationType="fade" onRequestClose={onDismiss}>
      <View style={styles().layer} testID={props.testID}>
        <Pressable
          style={styles().background}
          accessible={false}
          tabIndex={-1}
          testID={TEST_IDS.POPOVER_BACKGROUND_OVERLAY}
          onPress={onDismiss}
        />
        <View style={styles().box}>
          <View style={[styles().band, styles().header]}>
            <Text style={styles().title} role="heading" testID={TEST_IDS.POPOVER_TITLE_TEXT}>
              {title}
            </Text>
            <Pressable
              style={styles().close}
              accessible={accessibilityInfo.isCloseButtonAccessible}
              accessibilityRole="button"
              accessibilityLabel={accessibilityInfo.closeButtonLabel}
              testID={TEST_IDS.POPOVER_DISMISS_X_BTN}
              onPress={onDismiss}
            >
              <Text style={styles().closeText} testID={TEST_IDS.POPOVER_DISMISS_X_TEXT}>
                ×
              </Text>
            </Pressable>
          </View>
          <ScrollView style={styles().body} contentContainerStyle={styles().band}>
            <Text style={styles().message} testID={TEST_IDS.POPOVER_MESSAGE_BODY_TEXT}>
              {message}
            </Text>
          </ScrollView>
          <View style={[styles().band, styles().footer]}>
            <SecondaryCUIButton
              isActive
              text={dismissOrAckText}
              onPress={onDismiss}
              accessible={accessibilityInfo.isDismissButtonAccessible}
              accessibilityText={accessibilityInfo.dismissButtonLabel}
            />
            {actionText && onAction && (
              <PrimaryCUIButton
                isActive
                text={actionText}
                onPress={() => {
                  if (props.dismissModalBeforeAction) onDismiss();
                  onAction();
                }}
                accessible={accessibilityInfo.isActionButtonAccessible}
                accessibilityText={accessibilityInfo.actionButtonLabel}
              />
            )}
          </View>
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
  close: { marginStart: 13, ...touchRoom(14, 24) },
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
