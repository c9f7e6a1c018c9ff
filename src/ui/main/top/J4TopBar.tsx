import { memo } from 'react';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { getIsJ4InstoreModeEnabled } from '~/state/shopping/clmStoreConfig';
import type { IAppState } from '~/state/state';
import { ClmSubnav } from './ClmSubnav';
import { J4StoreSelector } from './J4StoreSelector';

/** What a host shows above the list for its local markets: their pages, or in the store the way to another one. */
export const J4TopBar = memo(function J4TopBar() {
  const isInStore = useSelector(
    (state: IAppState) => getIsJ4InstoreModeEnabled(state) && featureStore().isJ4InstoreModeLaunched(state),
  );
  const hasSubnav = useSelector((state: IAppState) => featureStore().isIntegratedListEnabledSelector(state));
  if (isInStore) return <J4StoreSelector />;
  return hasSubnav ? <ClmSubnav /> : null;
});
