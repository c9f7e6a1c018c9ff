import type { HostInstance, ViewProps } from 'react-native';

export type Tap = {
  readonly pageX: number;
  readonly pageY: number;
  /** In milliseconds since an unknown start, the same for all taps. */
  readonly timestamp: number;
  /** The innermost view under the finger. */
  readonly target: Pick<HostInstance, 'getBoundingClientRect'>;
};

/** Props of a view that keeps some taps away from all controls inside it, also from those in layers. */
export const ignoreTaps = (isIgnored: (tap: Tap) => boolean): ViewProps => ({
  onStartShouldSetResponderCapture(event) {
    const { pageX, pageY, timestamp } = event.nativeEvent;
    // Don't take the touch: if it becomes a drag, a row or a sheet must still be able to.
    if (isIgnored({ pageX, pageY, timestamp, target: event.target })) event.stopPropagation();
    return false;
  },
});
