/** Effects of the list page: when it mounts, and when the customer switches lists. */
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { leaveAisleOrder } from '~/actions/organize/sorting';
import type { AppThunk } from '~/actions/thunk';
import { currentListIdSelector } from '~/sdk/state/list';
import { isCurrentListDefaultListSelector } from '~/selectors/currentList';
import { isInAisleOrderSelector } from '~/selectors/organization';
import { wasPromptedToSignInSelector } from '~/state/auth';
import { clearIngressIntent, ingressIntentSelector } from '~/state/uiState';
import { renderAddItemView } from '~/ui/items/addItem/renderAddItemView';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useIsListTabActive } from '~/ui/kit/tabContext';
import type { PageLoadMetric } from '~/ui/slots/slots';

/** Records once how long the list took to appear. */
export function usePageLoadMetric({ appMountTime, loadPageEventName }: PageLoadMetric): void {
  const dispatch = useAppDispatch();
  const isRecorded = useRef(false);
  useEffect(() => {
    if (isRecorded.current || appMountTime === undefined || loadPageEventName === undefined) return;
    isRecorded.current = true;
    dispatch(recordPageLoad(loadPageEventName, appMountTime));
  }, [dispatch, appMountTime, loadPageEventName]);
}

/** Skipped after a sign-in prompt, which would count as a slow start. */
const recordPageLoad =
  (eventName: string, appMountTime: number): AppThunk =>
  (_, getState, { metrics, clock }) => {
    const state = getState();
    if (wasPromptedToSignInSelector(state)) return;
    const event = metrics.startLogQuarn(eventName);
    const listId = currentListIdSelector(state);
    if (listId) event.addListProperties(listId);
    event.setDelay(clock.now() - appMountTime);
    event.recordEvent();
  };

/** Opens the add-item view if the customer came to add an item. Waits until the default list shows. */
export function useIngressIntent(): void {
  const dispatch = useAppDispatch();
  const intent = useSelector(ingressIntentSelector);
  const isDefaultList = useSelector(isCurrentListDefaultListSelector);
  useEffect(() => {
    if (intent !== 'SHOW_ADD_ITEM_VIEW' || !isDefaultList) return;
    dispatch(renderAddItemView());
    dispatch(clearIngressIntent());
  }, [dispatch, intent, isDefaultList]);
}

/** Restores the customer's order if the list tab is sorted by aisle, such as after a restart or a change of profile. */
export function useRestoreCustomerSorting(): void {
  const dispatch = useAppDispatch();
  const isListTabActive = useIsListTabActive();
  const isInAisleOrder = useSelector(isInAisleOrderSelector);
  useEffect(() => {
    if (isListTabActive && isInAisleOrder) dispatch(leaveAisleOrder());
  }, [dispatch, isListTabActive, isInAisleOrder]);
}
