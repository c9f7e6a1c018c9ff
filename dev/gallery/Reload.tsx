import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { PullToReload } from '~/uikit/PullToReload';
import { GenericBottomSheetRow } from '~/uikit/rows/GenericBottomSheetRow';
import { Specimen } from './Specimen';

export function Reload() {
  const [count, setCount] = useState(0);
  const [isReloading, setIsReloading] = useState(false);
  const reload = () => {
    setIsReloading(true);
    setTimeout(() => {
      setIsReloading(false);
      setCount((before) => before + 1);
    }, 800);
  };
  return (
    <Specimen name="PullToReload">
      <ScrollView style={styles.list} refreshControl={<PullToReload refreshing={isReloading} onRefresh={reload} />}>
        {['Bakery', 'Dairy', 'Produce', 'Pantry', 'Frozen', 'Household'].map((title) => (
          <GenericBottomSheetRow key={title} title={title} value={`reloaded ${count} times`} />
        ))}
      </ScrollView>
    </Specimen>
  );
}

const styles = StyleSheet.create({ list: { height: 200 } });
