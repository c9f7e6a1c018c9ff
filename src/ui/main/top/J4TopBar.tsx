import { memo } from 'react';
import { useSelector } from 'react-redux';
import { ClmSubnav } from './ClmSubnav';
import { J4StoreSelector } from './J4StoreSelector';
import { hasClmSubnav, isInJ4Store } from './topBarSelectors';

/** The host's bar for local markets: a store selector in the store, the market's navigation elsewhere. */
export const J4TopBar = memo(function J4TopBar() {
  const isInStore = useSelector(isInJ4Store);
  const hasSubnav = useSelector(hasClmSubnav);
  if (isInStore) return <J4StoreSelector />;
  return hasSubnav ? <ClmSubnav /> : null;
});
