import { isValidElement, memo, type ReactNode, useEffect, useMemo, useRef } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { featureStore } from '~/core/features/current';
import { clmStoreConfigSelector, getIsJ4InstoreModeEnabled } from '~/shopping/state/clmStoreConfig';
import type { IAppState } from '~/state/state';
import type { AppThunk } from '~/state/thunk';
import { type J4StoreSelectorData, readJ4StoreSelectorData } from '~/stores/state/j4Store';
import { fetchJ4StoreSelectorData, selectJ4StoreSelectorStore } from '~/stores/state/j4StoreActions';
import { j4StoreSelectorDataSelector, waitingForJ4StoreSelectorSelector } from '~/stores/state/store';
import { useAppDispatch } from '~/uikit/appStore';
import { useTimer } from '~/uikit/useTimer';

/** What a host shows above the list for its local markets: their pages, or in the store the way to another one. */
export const J4TopBar = memo(function J4TopBar() {
  const isInStore = useSelector(
    (state: IAppState) => getIsJ4InstoreModeEnabled(state) && featureStore().isJ4InstoreModeLaunched(state),
  );
  const hasSubnav = useSelector((state: IAppState) => featureStore().isIntegratedListEnabledSelector(state));
  if (isInStore) return <J4StoreSelector />;
  return hasSubnav ? <ClmSubnav /> : null;
});

function ClmSubnav() {
  const dispatch = useAppDispatch();
  const { clmBrandId, addressId } = useSelector(clmStoreConfigSelector);
  const subnav = useMemo(
    () => clmBrandId && dispatch(clmSubnav(clmBrandId, addressId)),
    [dispatch, clmBrandId, addressId],
  );
  return subnav ? <View>{subnav}</View> : null;
}

const clmSubnav =
  (clmBrandId: string, addressId: string): AppThunk<ReactNode> =>
  (_, __, { applicationContext }) =>
    drawn(
      applicationContext.getClmSubNavModule().getClmSubNavRenderer({
        clmBrandId,
        clmPropertyName: 'clmBrandId',
        addressId,
        clmPropertyValue: clmBrandId,
        referrer: 'NorraShoppingList',
        subnavView: true,
      }),
    );

function J4StoreSelector() {
  const dispatch = useAppDispatch();
  const storeData = useSelector(j4StoreSelectorDataSelector);
  const isWaiting = useSelector(waitingForJ4StoreSelectorSelector);
  useRepeatedFetch(storeData !== undefined, isWaiting);
  const selector = useMemo(
    () => storeData && !isWaiting && dispatch(j4StoreSelector(storeData)),
    [dispatch, storeData, isWaiting],
  );
  return selector ? <View>{selector}</View> : null;
}

const j4StoreSelector =
  (storeData: J4StoreSelectorData): AppThunk<ReactNode> =>
  (dispatch, _, { applicationContext }) =>
    drawn(
      applicationContext.getJ4StoreSelectorModule().getJ4StoreSelectorIngress({
        storeData,
        onStoreSelectedCallBack: (picked) => {
          const data = readJ4StoreSelectorData(picked);
          if (data) dispatch(selectJ4StoreSelectorStore(data));
        },
      }),
    );

/** Milliseconds before each attempt. A host that has failed at all of them is left alone. */
const waits = [0, 2_000, 10_000, 60_000] as const;

function useRepeatedFetch(hasData: boolean, isWaiting: boolean) {
  const dispatch = useAppDispatch();
  const timer = useTimer();
  const attempts = useRef(0);
  useEffect(() => {
    const wait = waits[attempts.current];
    if (hasData || isWaiting || wait === undefined) return;
    attempts.current += 1;
    timer.start(() => void dispatch(fetchJ4StoreSelectorData()), wait);
  }, [dispatch, timer, hasData, isWaiting]);
}

/** Host modules answer what their app draws with: for this screen that must be an element. */
const drawn = (element: unknown): ReactNode => (isValidElement(element) ? element : null);
