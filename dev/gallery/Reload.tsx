import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { PullToRefresh } from '~/ui/kit/PullToRefresh';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import { Example } from './Example';

export function Reload() {
  const [count, setCount] = useState(0);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const reload = () => {
    setIsRefreshing(true);
    setTimeout(() => {
      setIsRefreshing(false);
      setCount((previous) => previous + 1);
    }, 800);
  };
  return (
    <Example name="PullToRefresh">
      <ScrollView style={styles.list} refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={reload} />}>
        {['Bakery', 'Dairy', 'Produce', 'Pantry', 'Frozen', 'Household'].map((title) => (
          <GenericBottomSheetRow key={title} title={title} value={`reloaded ${count} times`} />
        ))}
      </ScrollView>
    </Example>
  );
}

const styles = StyleSheet.create({ list: { height: 200 } });
