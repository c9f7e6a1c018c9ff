import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { themed } from '~/resources/themed';
import { StoreSelectionLink } from '~/shopping/link/StoreSelectionLink';
import type { IAppState } from '~/state/state';
import { AnimatedCollapsibleRow } from '~/uikit/rows/AnimatedCollapsibleRow';
import { usePageInset } from './pageInset';
import type { SlotInputs } from './registry/slots';

/** Between the page's header and the list: where the customer shops, and a line below it. */
export function LegacyCollapsibleHeaderWrapper({
  isSubHeaderVisible,
  onSubHeaderHeightChange,
}: SlotInputs['LegacyCollapsibleHeader']) {
  const folds = useSelector((state: IAppState) => featureStore().isAccordionHeaderEnabledSelector(state));
  const link = <StoreSelectionLink paddingHorizontal={usePageInset()} />;
  return (
    <View style={styles().line}>
      {folds ? (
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
