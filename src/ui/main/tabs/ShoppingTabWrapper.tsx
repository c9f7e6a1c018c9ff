import { StyleSheet, View } from 'react-native';
import { FreezeClosedTab } from '~/ui/kit/FreezeClosedTab';
import { ShoppingTab } from '~/ui/shopping/tabs/ShoppingTab';
import type { SlotProps } from '~/ui/slots/slots';
import { CompletedSectionContext, useCompletedSection } from '../list/completedSection';
import { ListItemsSectionList } from '../list/ListItemsSectionList';
import { EnabledOrganizationOptionsWithErrorBoundary } from '../organize/EnabledOrganizationOptions';
import { usePageInset } from '../pageInset';

/** A shopping tab, with the list that it shows to customers in the store. */
export const ShoppingTabWrapper = ({ tabId = '', isActive = false }: SlotProps['SHOPPING_TAB']) => (
  <FreezeClosedTab>
    <ShoppingTab {...{ tabId, isActive, ListComponent, ListOrg }} paddingHorizontal={usePageInset()} />
  </FreezeClosedTab>
);

const ListOrg = () => <EnabledOrganizationOptionsWithErrorBoundary visible />;

function ListComponent() {
  const paddingHorizontal = usePageInset();
  return (
    <View style={[styles.list, { paddingHorizontal }]}>
      <CompletedSectionContext value={useCompletedSection()}>
        <ListItemsSectionList contentContainerStyle={styles.content} />
      </CompletedSectionContext>
    </View>
  );
}

const styles = StyleSheet.create({ list: { flex: 1 }, content: { paddingBottom: 30 } });
