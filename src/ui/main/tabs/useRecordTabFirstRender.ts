import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { activeTabIndexSelector } from '~/selectors/tabs';
import { WAITING_FOR_TAB_INDEX } from '~/state/tabs';
import { useAppDispatch } from '~/ui/kit/appStore';
import { logTabFirstRender } from '../pageMetrics';

/** Records once when the first tab shows. */
export function useRecordTabFirstRender(appMountTime: number | undefined): void {
  const dispatch = useAppDispatch();
  const isWaiting = useSelector(activeTabIndexSelector) === WAITING_FOR_TAB_INDEX;
  const isRecorded = useRef(false);
  useEffect(() => {
    if (isWaiting || isRecorded.current) return;
    isRecorded.current = true;
    dispatch(logTabFirstRender(appMountTime));
  }, [dispatch, isWaiting, appMountTime]);
}
