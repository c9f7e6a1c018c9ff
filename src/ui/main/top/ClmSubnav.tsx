import { type ReactElement, useMemo } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import type { AppThunk } from '~/actions/thunk';
import { clmStoreConfigSelector } from '~/state/shopping/clmStoreConfig';
import { useAppDispatch } from '~/ui/kit/appStore';
import { toElementOrNull } from './toElementOrNull';

/** The host's navigation for the local market that the screen was opened for. */
export function ClmSubnav() {
  const dispatch = useAppDispatch();
  const { clmBrandId, addressId } = useSelector(clmStoreConfigSelector);
  const subnav = useMemo(
    () => (clmBrandId ? dispatch(makeSubnav(clmBrandId, addressId)) : null),
    [dispatch, clmBrandId, addressId],
  );
  return subnav && <View>{subnav}</View>;
}

const makeSubnav =
  (clmBrandId: string, addressId: string): AppThunk<ReactElement | null> =>
  (_, __, { applicationContext }) =>
    toElementOrNull(
      applicationContext.getClmSubNavModule().getClmSubNavRenderer({
        clmBrandId,
        clmPropertyName: 'clmBrandId',
        addressId,
        clmPropertyValue: clmBrandId,
        referrer: 'NorraShoppingList',
        subnavView: true,
      }),
    );
