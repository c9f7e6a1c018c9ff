import { memo } from 'react';
import { View } from 'react-native';
import { themed } from '~/resources/themed';
import { GeofenceIngressBanner } from '~/stores/GeofenceIngressBanner';
import { Ftux } from '~/ui/list/ftux/Ftux';
import { ComponentInjector } from '../registry/ComponentInjector';
import type { TabContentInputs } from '../registry/slots';
import { ListPageV2 } from './ListPageV2';
import { useAccordionHeader } from './useAccordionHeader';
import { useCustomerSorting, useIngressIntent, usePageLoadMetric } from './whenListShows';

/** The current list with the rows that belong above it: the content of the list tab. */
export const ListContainer = memo(function ListContainer({
  appMountTime,
  loadPageEventName,
  isActive = false,
  startTabHeaderAnimation,
}: TabContentInputs) {
  const { isSubHeaderVisible, onSubHeaderHeightChange, listEvents } = useAccordionHeader(startTabHeaderAnimation);
  usePageLoadMetric({ appMountTime, loadPageEventName });
  useIngressIntent();
  useCustomerSorting();
  return (
    <View style={styles().page}>
      <Ftux appMountTime={appMountTime} />
      <ComponentInjector
        inject={{ name: 'LegacyCollapsibleHeader', passThroughProps: { isSubHeaderVisible, onSubHeaderHeightChange } }}
      />
      <GeofenceIngressBanner />
      <ComponentInjector
        inject={{
          name: 'EnabledOrganizationOptions',
          passThroughProps: { visible: isSubHeaderVisible && isActive, onHeightChange: onSubHeaderHeightChange },
        }}
      />
      <ListPageV2 listEvents={listEvents} />
    </View>
  );
});

const styles = themed((theme) => ({ page: { flex: 1, backgroundColor: theme.backgroundColor } }));
