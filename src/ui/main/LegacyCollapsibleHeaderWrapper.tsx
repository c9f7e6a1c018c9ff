import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { themed } from '~/resources/themed';
import type { IAppState } from '~/state/state';
import { AnimatedCollapsibleRow } from '~/ui/kit/rows/AnimatedCollapsibleRow';
import { StoreSelectionLink } from '~/ui/shopping/link/StoreSelectionLink';
import type { SlotProps } from '~/ui/slots/slots';
import { usePageInset } from './pageInset';

/** The row between header and list: the link to the store selection, with a line below it. */
export function LegacyCollapsibleHeaderWrapper({
  isSubHeaderVisible,
  onSubHeaderHeightChange,
}: SlotProps['LegacyCollapsibleHeader']) {
  const isCollapsible = useSelector((state: IAppState) => featureStore().isAccordionHeaderEnabledSelector(state));
  const link = <StoreSelectionLink paddingHorizontal={usePageInset()} />;
  return (
    <View style={styles().line}>
      {isCollapsible ? (
        <AnimatedCollapsibleRow visible={isSubHeaderVisible} onHeightChange={onSubHeaderHeightChange}>
          {link}
        </AnimatedCollapsibleRow>
      ) : (
        link
      )}
    </View>
  );
}

const styles = themed((theme) => ({ line: { borderBottomWidth: 1, borderBottomColor: theme.borderColor } }));
