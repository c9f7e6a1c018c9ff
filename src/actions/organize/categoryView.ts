import type { AppThunk } from '~/actions/thunk';
import { ActionType } from '~/state/actionTypes';
import { sessionIdSelector } from '~/state/appState';
import { EVENT } from '~/state/metrics/events';
import type { PreferenceAction } from '~/state/preference';

export const onToggleCategoryView =
  (): AppThunk =>
  (dispatch, _, { metrics }) => {
    // Record first: the event reports the old view.
    metrics.startLogQuarn(EVENT.TOGGLE_LIST_VIEW).recordSuccess();
    dispatch({ type: ActionType.TOGGLE_CATEGORY_VIEW } satisfies PreferenceAction);
  };

// The tip about categories, which a host can show when `shouldShowCategoryTooltipSelector` says so.

export const onLoadCategoryTooltip =
  (): AppThunk<Promise<void>> =>
  async (dispatch, getState, { listApi, kova, metrics }) => {
    const sessionId = sessionIdSelector(getState());
    dispatch({ type: ActionType.LOAD_CATEGORY_TOOLTIP, sessionId } satisfies PreferenceAction);
    const persistor = listApi.getPersistor();
    if (persistor) {
      // Store it at once: the tooltip must show only once, even if the app is killed now.
      const counter = kova.start(EVENT.FLUSH_STORE);
      const isStored = await persistor.flush().then(
        () => true,
        () => false,
      );
      counter.recordStatus(isStored);
    }
    metrics.startLogQuarn(EVENT.TOOLTIP_CATEGORY_LOAD).recordEvent();
  };

const finishTooltip =
  (eventName: string) =>
  (tooltipDisplayTime: number): AppThunk =>
  (dispatch, _, { metrics }) => {
    dispatch({ type: ActionType.FINISHED_CATEGORY_TOOLTIP } satisfies PreferenceAction);
    metrics.startLogQuarn(eventName).addRawData({ tooltipDisplayTime }).recordEvent();
  };
export const onClickCategoryTooltip = finishTooltip(EVENT.TOOLTIP_CATEGORY_CLICK);
export const onDismissCategoryTooltip = finishTooltip(EVENT.TOOLTIP_CATEGORY_DISMISS);

export const onResetCategoryTooltip = (): PreferenceAction => ({ type: ActionType.RESET_CATEGORY_TOOLTIP });
