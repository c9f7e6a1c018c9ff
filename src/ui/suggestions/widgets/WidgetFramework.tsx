import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { onAddItemFromWidget } from '~/actions/items/addItems';
import { useAppStore } from '~/ui/kit/appStore';
import { useAddedToast } from '~/ui/kit/banners/useAddedToast';
import type { AddToList } from './CarouselCard';
import { WidgetView } from './WidgetView';
import { buildWidgetModels } from './widgetConfig';

/**
 * Horizontal lists of cards with items to add. The cards are selected once, on mount: an added item is marked on its
 * card instead of disappearing under the customer's finger.
 */
export function WidgetFramework() {
  const { dispatch, getState } = useAppStore();
  const showAddedToast = useAddedToast();
  const [models] = useState(() => buildWidgetModels(getState()));
  const onAddToListPress = useCallback<AddToList>(
    ({ item, index, widgetId }) => {
      showAddedToast(item.name, dispatch(onAddItemFromWidget(item, index, widgetId)));
    },
    [dispatch, showAddedToast],
  );
  return models.map((model) => (
    <View key={model.id} style={styles.widget}>
      <WidgetView widget={model} onAddToListPress={onAddToListPress} />
    </View>
  ));
}

const styles = StyleSheet.create({ widget: { borderBottomWidth: 0.5, borderBottomColor: '#b8b7b7' } });
