import type { ReactNode } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  View,
} from 'react-native';
import type { SheetContentProps } from './sheetOptions';

type Props = ScrollViewProps & Partial<Pick<SheetContentProps, 'enableBottomSheetSwipe'>>;

/** A `ScrollView` for the sheet's content. While it is scrolled to its top, dragging down moves the sheet. */
export const SheetScrollView = ({ enableBottomSheetSwipe, children, ...scrollView }: Props) => (
  <ScrollView {...sheetScrollProps(enableBottomSheetSwipe)} {...scrollView}>
    <ScrolledContent>{children}</ScrolledContent>
  </ScrollView>
);

/** Claims touches outside controls: otherwise they would drag the sheet instead of scrolling its content. */
export const ScrolledContent = ({ isScrolling = true, children }: { isScrolling?: boolean; children: ReactNode }) => (
  <View style={styles.content} onStartShouldSetResponder={() => isScrolling}>
    {children}
  </View>
);

export const sheetScrollProps = (enableBottomSheetSwipe?: SheetContentProps['enableBottomSheetSwipe']) =>
  ({
    bounces: false,
    overScrollMode: 'never',
    keyboardShouldPersistTaps: 'handled',
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      enableBottomSheetSwipe?.(nativeEvent.contentOffset.y !== 0),
  }) as const;

// Grows to the height of the scroll view if the `contentContainerStyle` does, too.
const styles = StyleSheet.create({ content: { flexGrow: 1 } });
