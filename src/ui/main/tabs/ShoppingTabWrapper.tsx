import { StyleSheet, View } from 'react-native';
import { ShoppingTab } from '~/shopping/tabs/ShoppingTab';
import { RestWhileClosed } from '~/uikit/RestWhileClosed';
import { CompletedSectionContext, useCompletedSection } from '../list/completedSection';
import { ListItemsSectionList } from '../list/ListItemsSectionList';
import { EnabledOrganizationOptionsWithErrorBoundary } from '../organise/EnabledOrganizationOptions';
import { usePageInset } from '../pageInset';
import type { SlotInputs } from '../registry/slots';

/** A shopping tab with the list that it shows to whoever walks through the store. */
export const ShoppingTabWrapper = ({ tabId = '', isActive = false }: SlotInputs['SHOPPING_TAB']) => (
  <RestWhileClosed>
    <ShoppingTab {...{ tabId, isActive, ListComponent, ListOrg }} paddingHorizontal={usePageInset()} />
  </RestWhileClosed>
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
