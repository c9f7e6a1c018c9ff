import { createContext, type ReactNode, useMemo } from 'react';
import { Animated, Pressable, StatusBar, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { themed } from '~/resources/themed';
import { Font } from '~/resources/themes';
import { announce } from '../announce';
import { TEST_IDS } from '../testIds';
import { Text } from '../text/Text';
import { elevated } from './elevated';
import { useFadingMessage } from './useFadingMessage';

export const DEFAULT_ANIMATION_DURATION = 500;
export const DEFAULT_TIMEOUT_DURATION = 2000;
const STRING_SPACER = ' ';

type ToastOperations = {
  /** Returns a function that hides this toast, but not a later one. */
  showToast: (message: string, btnTitle?: string, onPress?: () => void) => () => void;
  hideToast: () => void;
};

/** Shows toasts in the nearest `Toast` above. Without one, does nothing. */
export const ToastContext = createContext<ToastOperations>({ showToast: () => () => {}, hideToast() {} });

type Props = {
  animationDuration?: number;
  timeoutDuration?: number;
  toastStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  messageStyle?: StyleProp<TextStyle>;
  buttonStyle?: StyleProp<TextStyle>;
  children: ReactNode;
};

type ToastContent = { message: string; btnTitle?: string; onPress?: () => void };

/** Shows short messages above its children, which request them through `ToastContext`. */
export function Toast({
  animationDuration = DEFAULT_ANIMATION_DURATION,
  timeoutDuration = DEFAULT_TIMEOUT_DURATION,
  toastStyle,
  contentStyle,
  messageStyle,
  buttonStyle,
  children,
}: Props) {
  const { shown, opacity, show, hide } = useFadingMessage<ToastContent>(animationDuration, timeoutDuration);
  const operations = useMemo<ToastOperations>(
    () => ({
      showToast(message, btnTitle, onPress) {
        announce(message);
        return show({ message, btnTitle, onPress });
      },
      hideToast: hide,
    }),
    [show, hide],
  );

  return (
    <ToastContext value={operations}>
      {shown && (
        <Animated.View
          style={[styles().toast, toastStyle, { opacity }]}
          // Let taps through: it covers the header for three seconds after each completed item.
          pointerEvents={shown.onPress ? 'auto' : 'none'}
          role="alert"
        >
          <View style={[styles().content, contentStyle]} testID={TEST_IDS.TOAST_CONTENT}>
            <Pressable
              style={styles().textArea}
              testID={TEST_IDS.TOAST_TOUCH_FEEDBACK}
              role={shown.onPress && 'button'}
              // Don't use `disabled` for a toast without a button: screen readers would add "disabled" to its message.
              tabIndex={shown.onPress ? 0 : -1}
              onPress={() => {
                if (!shown.onPress) return;
                hide();
                shown.onPress();
              }}
            >
              <Text style={[styles().message, messageStyle]}>
                <Text testID={TEST_IDS.TOAST_MESSAGE}>{shown.message}</Text>
                {shown.btnTitle && STRING_SPACER}
                {shown.btnTitle && (
                  <Text style={[styles().button, buttonStyle]} testID={TEST_IDS.TOAST_BTN}>
                    {shown.btnTitle}
                  </Text>
                )}
              </Text>
            </Pressable>
          </View>
        </Animated.View>
      )}
      {children}
    </ToastContext>
  );
}

const styles = themed((theme) => ({
  toast: {
    position: 'absolute',
    top: 0,
    width: '100%',
    overflow: 'hidden',
    backgroundColor: '#e6f8fc',
    ...elevated(9999),
  },
  content: { width: '100%', marginTop: StatusBar.currentHeight ?? 50 },
  textArea: { padding: 20 },
  message: {
    color: theme.headerColor,
    fontFamily: Font.fontFamily.CORVANE_TESSEL,
    fontSize: 18,
    lineHeight: 24,
    textAlign: 'center',
  },
  button: { color: '#0052b4' },
}));
