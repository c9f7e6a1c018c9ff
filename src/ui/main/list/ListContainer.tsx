import { memo, useState } from 'react';
import { View } from 'react-native';
import { themed } from '~/resources/themed';
import { FreezeClosedTab } from '~/ui/kit/FreezeClosedTab';
import { createIntendedTaps, IntendedTapsContext, PositionRecorder } from '~/ui/kit/intendedTaps';
import { ComponentInjector } from '~/ui/slots/ComponentInjector';
import type { TabContentProps } from '~/ui/slots/slots';
import { GeofenceIngressBanner } from '~/ui/stores/GeofenceIngressBanner';
import { Ftux } from '~/ui/tour/Ftux';
import { ListPageV2 } from './ListPageV2';
import { useIngressIntent, usePageLoadMetric, useRestoreCustomerSorting } from './listPageEffects';
import { useAccordionHeader } from './useAccordionHeader';

/** The content of the list tab: the current list and the rows above it. */
export const ListContainer = memo(function ListContainer({
  appMountTime,
  loadPageEventName,
  isActive,
  startTabHeaderAnimation,
}: TabContentProps) {
  const { isSubHeaderVisible, onSubHeaderHeightChange, listEventHandlers } =
    useAccordionHeader(startTabHeaderAnimation);
  const [taps] = useState(createIntendedTaps);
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
            // Without tabs, `isActive` is `undefined` and the list follows the store: there is nothing to organize.
            // Don't hide the row in a closed tab: it would unfold on each return.
            visible: isSubHeaderVisible && isActive !== undefined,
            onHeightChange: onSubHeaderHeightChange,
          },
        }}
      />
      <IntendedTapsContext value={taps}>
        {/* The rows above fold, and move the list. */}
        <PositionRecorder causes={[isSubHeaderVisible]} />
        <FreezeClosedTab>
          <ListPageV2 listEventHandlers={listEventHandlers} />
        </FreezeClosedTab>
      </IntendedTapsContext>
    </View>
  );
});

const styles = themed((theme) => ({ page: { flex: 1, backgroundColor: theme.backgroundColor } }));
