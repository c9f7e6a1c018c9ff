import { memo } from 'react';
import { View } from 'react-native';
import { themed } from '~/resources/themed';
import { FreezeClosedTab } from '~/ui/kit/FreezeClosedTab';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import type { TabContentProps } from '~/ui/slots/slots';
import { GeofenceIngressBanner } from '~/ui/stores/GeofenceIngressBanner';
import { Ftux } from '~/ui/tour/Ftux';
import { ListPageV2 } from './ListPageV2';
import { useIngressIntent, usePageLoadMetric, useRestoreCustomerSorting } from './listPageEffects';
import { useAccordionHeader } from './useAccordionHeader';

/** The current list with the rows that belong above it: the content of the list tab. */
export const ListContainer = memo(function ListContainer({
  appMountTime,
  loadPageEventName,
  isActive,
  startTabHeaderAnimation,
}: TabContentProps) {
  const { isSubHeaderVisible, onSubHeaderHeightChange, listEventHandlers } =
    useAccordionHeader(startTabHeaderAnimation);
  usePageLoadMetric({ appMountTime, loadPageEventName });
  useIngressIntent();
  useRestoreCustomerSorting();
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
      <FreezeClosedTab>
        <ListPageV2 listEventHandlers={listEventHandlers} />
      </FreezeClosedTab>
    </View>
  );
});

const styles = themed((theme) => ({ page: { flex: 1, backgroundColor: theme.backgroundColor } }));
