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

/** A scroll area in the sheet. While it is at its top, the sheet takes what is dragged down. */
export const SheetScrollView = ({ enableBottomSheetSwipe, children, ...scrollView }: Props) => (
  <ScrollView {...sheetScrollProps(enableBottomSheetSwipe)} {...scrollView}>
    <ScrolledContent>{children}</ScrolledContent>
  </ScrollView>
);

/** Keeps the touches that begin where there is nothing to press: else they would drag the sheet instead of scrolling. */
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

// Fills what the area leaves free, if its `contentContainerStyle` does.
const styles = StyleSheet.create({ content: { flexGrow: 1 } });
