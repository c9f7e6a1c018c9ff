import { type ReactElement, useEffect, useMemo, useRef } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { fetchJ4StoreSelectorData, selectJ4StoreSelectorStore } from '~/actions/stores/j4StoreActions';
import type { AppThunk } from '~/actions/thunk';
import { type J4StoreSelectorData, readJ4StoreSelectorData } from '~/state/stores/j4Store';
import { j4StoreSelectorDataSelector, waitingForJ4StoreSelectorSelector } from '~/state/stores/store';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useTimer } from '~/ui/kit/useTimer';
import { toElementOrNull } from './toElementOrNull';

/** The host's selector for stores of the local market. Shows the one that the customer is in. */
export function J4StoreSelector() {
  const dispatch = useAppDispatch();
  const storeData = useSelector(j4StoreSelectorDataSelector);
  const isWaiting = useSelector(waitingForJ4StoreSelectorSelector);
  useFetchWithRetries(storeData !== undefined, isWaiting);
  const selector = useMemo(
    () => (storeData && !isWaiting ? dispatch(makeSelector(storeData)) : null),
    [dispatch, storeData, isWaiting],
  );
  return selector && <View>{selector}</View>;
}

const makeSelector =
  (storeData: J4StoreSelectorData): AppThunk<ReactElement | null> =>
  (dispatch, _, { applicationContext }) =>
    toElementOrNull(
      applicationContext.getJ4StoreSelectorModule().getJ4StoreSelectorIngress({
        storeData,
        onStoreSelectedCallBack: (picked) => {
          const data = readJ4StoreSelectorData(picked);
          if (data) dispatch(selectJ4StoreSelectorStore(data));
        },
      }),
    );

/** The delay before each attempt. After the last one, the host isn't asked again. */
const RETRY_DELAYS_MS = [0, 2_000, 10_000, 60_000] as const;

function useFetchWithRetries(hasData: boolean, isWaiting: boolean) {
  const dispatch = useAppDispatch();
  const timer = useTimer();
  const attempts = useRef(0);
  useEffect(() => {
    const delay = RETRY_DELAYS_MS[attempts.current];
    if (hasData || isWaiting || delay === undefined) return;
    attempts.current += 1;
    timer.start(() => void dispatch(fetchJ4StoreSelectorData()), delay);
  }, [dispatch, timer, hasData, isWaiting]);
}
