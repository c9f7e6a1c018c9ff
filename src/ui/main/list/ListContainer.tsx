import { memo } from 'react';
import { View } from 'react-native';
import { themed } from '~/resources/themed';
import { GeofenceIngressBanner } from '~/stores/GeofenceIngressBanner';
import { Ftux } from '~/ui/list/ftux/Ftux';
import { RestWhileClosed } from '~/uikit/RestWhileClosed';
import { ComponentInjector } from '../registry/ComponentInjector';
import type { TabContentInputs } from '../registry/slots';
import { ListPageV2 } from './ListPageV2';
import { useAccordionHeader } from './useAccordionHeader';
import { useCustomerSorting, useIngressIntent, usePageLoadMetric } from './whenListShows';

/** The current list with the rows that belong above it: the content of the list tab. */
export const ListContainer = memo(function ListContainer({
  appMountTime,
  loadPageEventName,
  isActive,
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
          passThroughProps: {
            // Without tabs the list follows the store. A closed tab keeps the row, which would unfold with each return.
            visible: isSubHeaderVisible && isActive !== undefined,
            onHeightChange: onSubHeaderHeightChange,
          },
        }}
      />
      <RestWhileClosed>
        <ListPageV2 listEvents={listEvents} />
      </RestWhileClosed>
    </View>
  );
});

const styles = themed((theme) => ({ page: { flex: 1, backgroundColor: theme.backgroundColor } }));
