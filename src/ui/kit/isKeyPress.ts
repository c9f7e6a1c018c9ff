import type { GestureResponderEvent } from 'react-native';

/** Whether a key called `onPressIn`. That only happens in browsers. */
export const isKeyPress = ({ nativeEvent }: GestureResponderEvent): boolean => 'key' in nativeEvent;
