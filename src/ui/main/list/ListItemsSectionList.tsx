import { memo, useRef, useState } from 'react';
import type { FlatList } from 'react-native';
import { ListItemsRow } from '~/ui/items/rows/ListItemsRow';
import { LongList, type LongListProps } from './LongList';
import type { ListRow } from './listRows';
import { createRowHeights } from './rowHeights';
import { ItemSeparator, SectionHeader } from './sectionListParts';
import { useListRows } from './useListRows';

/** The current list, in sections. */
export const ListItemsSectionList = memo(function ListItemsSectionList(props: Partial<LongListProps>) {
  const rows = useListRows();
  const list = useRef<FlatList<ListRow>>(null);
  const [heights] = useState(createRowHeights);
  return <LongList list={list} rows={rows} heights={heights} renderItem={renderRow} {...props} />;
});

export const renderRow = ({ item: row }: { item: ListRow }) =>
  row.item ? (
    <>
      {!row.isFirst && <ItemSeparator />}
      <ListItemsRow item={row.item} />
    </>
  ) : (
    <SectionHeader section={row.section} />
  );
