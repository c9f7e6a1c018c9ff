import { useEffect } from 'react';
import type { TextProps } from 'react-native';
import { announce } from '../announce';
import { useTimer } from '../useTimer';
import { Text } from './Text';

type Props = Omit<TextProps, 'role'> & { children: string };

/** A message that screen readers read out when it appears or changes, such as the error of a text field. */
export function AlertText({ children, ...text }: Props) {
  const spoken = text.accessibilityLabel ?? children;
  const timer = useTimer();
  // Wait for the next task: a sheet opens with the error of the last search, and replaces it at once.
  useEffect(() => timer.start(() => announce(spoken, 'high'), 0), [timer, spoken]);
  return (
    <Text {...text} role="alert">
      {children}
    </Text>
  );
}
