import { type ComponentType, memo, type ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useInsets } from '~/platform/insets';
import { bottomSheetStyles } from '../sheet/bottomSheetStyles';
import { ScrolledContent, sheetScrollProps } from '../sheet/SheetScrollView';
import type { SheetContentProps } from '../sheet/sheetOptions';
import { Text } from '../text/Text';

type Props = Partial<SheetContentProps> & {
  lists: readonly ReactElement[];
  height?: number;
  paddingBottom?: number;
  keyExtractor?: (row: ReactElement, index: number) => string;
  title?: string;
  titleElement?: ReactElement;
  itemSeparatorComponent?: ComponentType;
};

/** A list of rendered rows under a fixed title. In the bottom sheet, it scrolls once the sheet allows it. */
export const GenericBottomSheetList = memo(function GenericBottomSheetList({
  lists,
  height,
  paddingBottom,
  keyExtractor = (_row, index) => String(index),
  title,
  titleElement,
  itemSeparatorComponent,
  isScrollEnabled = false,
  enableBottomSheetSwipe,
}: Props) {
  const bottomInset = useInsets().bottom;
  return (
    <View style={[styles.list, { height }]}>
      <ListHeader title={title} titleElement={titleElement} />
      <FlatList
        data={lists}
        renderItem={({ item }) => <ScrolledContent isScrolling={isScrollEnabled}>{item}</ScrolledContent>}
        keyExtractor={keyExtractor}
        ItemSeparatorComponent={itemSeparatorComponent}
        contentContainerStyle={{ paddingBottom: paddingBottom ?? Math.max(20, bottomInset) }}
        scrollEnabled={isScrollEnabled}
        {...sheetScrollProps(enableBottomSheetSwipe)}
      />
    </View>
  );
});

function ListHeader({ title, titleElement }: Pick<Props, 'title' | 'titleElement'>) {
  if (!title && !titleElement) return null;
  const { bottomSheetHeaderView, bottomSheetHeaderText } = bottomSheetStyles();
  return (
    <View style={bottomSheetHeaderView}>
      {title ? (
        <Text style={bottomSheetHeaderText} role="heading" numberOfLines={1}>
          {title}
        </Text>
      ) : (
        titleElement
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexShrink: 1 },
});
