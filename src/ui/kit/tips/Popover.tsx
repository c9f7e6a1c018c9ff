import { View } from 'react-native';
import { PrimaryCUIButton, SecondaryCUIButton } from '../buttons/kitButtons';
import { TEST_IDS } from '../testIds';
import { PopoverFrame } from './PopoverFrame';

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
  /** Set `isVisible` to `false` here: the popover doesn't close itself. */
  onDismiss: () => void;
  dismissModalBeforeAction?: boolean;
  accessibilityInfo: IPopoverAccessibilityInfo;
  testID?: string;
};

export function Popover(props: IPopoverProps) {
  const { isVisible, title, message, dismissOrAckText, actionText, onAction, onDismiss, accessibilityInfo } = props;
  if (!isVisible) return <View testID={TEST_IDS.POPOVER_VOID} />;
  return (
    <PopoverFrame
      title={title}
      message={message}
      testID={props.testID}
      onDismiss={onDismiss}
      isCloseButtonAccessible={accessibilityInfo.isCloseButtonAccessible}
      closeButtonLabel={accessibilityInfo.closeButtonLabel}
    >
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
    </PopoverFrame>
  );
}
