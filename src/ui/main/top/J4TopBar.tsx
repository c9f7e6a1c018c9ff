import { memo } from 'react';
import { useSelector } from 'react-redux';
import { ClmSubnav } from './ClmSubnav';
import { J4StoreSelector } from './J4StoreSelector';
import { hasClmSubnav, isInJ4Store } from './topBarSelectors';

/** What a host shows above the list for its local markets: their pages, or in the store the way to another one. */
export const J4TopBar = memo(function J4TopBar() {
  const isInStore = useSelector(isInJ4Store);
  const hasSubnav = useSelector(hasClmSubnav);
  if (isInStore) return <J4StoreSelector />;
  return hasSubnav ? <ClmSubnav /> : null;
});
