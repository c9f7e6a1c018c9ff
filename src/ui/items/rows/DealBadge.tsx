import { Image, StyleSheet } from 'react-native';
import type { DisplayItem } from '~/lists/displayItem';
import type { RowConfig } from './rowConfig';

/** Marks an open item that the store has on sale. */
export function DealBadge({ item, config }: { item: DisplayItem; config: RowConfig }) {
  const { completed, mainDealBadgeUrl: uri, formattedLocation } = item;
  if (!config.displayInStoreView || completed || !uri) return null;
  return <Image source={{ uri }} style={[styles.badge, Boolean(formattedLocation) && styles.aboveLocation]} />;
}

const styles = StyleSheet.create({
  badge: { width: 34, height: 34, marginEnd: 6 },
  aboveLocation: { marginBottom: 8 },
});
