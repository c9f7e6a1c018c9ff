/** What the sharing sheets have in common. */

import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { deleteShareLink } from '~/actions/sharing/links';
import { shareListLinkForCollaboration } from '~/actions/sharing/sendList';
import type { AppThunk } from '~/actions/thunk';
import { showConfirmDialog } from '~/platform/confirmDialog';
import type { ConfirmDialogOptions } from '~/platform/interfaces';
import { getLocalizedConstants } from '~/resources/constants';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { currentListIdSelector } from '~/sdk/state/list';
import { currentListShareableResourceSelector, firstShareableMetadataSelector } from '~/selectors/listMetadata';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { useAppStore } from '~/ui/kit/appStore';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';

export type SharingSheetProps = Partial<SheetContentProps> & {
  /** What the page shows at its top, which banners must not cover. */
  bannerPaddingTopOffset?: number;
};

/**
 * The state as it was when the sheet opened. Its steps are taken on the list on the screen: when another one comes there, the
 * sheet goes.
 */
export function useStateAtOpening(close?: () => Promise<void>): IAppState {
  const { getState } = useAppStore();
  const [opened] = useState(getState);
  const isSameList = useSelector((state: IAppState) => currentListIdSelector(state) === currentListIdSelector(opened));
  useEffect(() => {
    if (!isSameList) void close?.();
  }, [isSameList, close]);
  return opened;
}

/** What the sheet shows of its list: as it is now or, once another list has taken its place, as it was. */
export const useSheetListSelector = <Result>(opened: IAppState, select: (state: IAppState) => Result): Result =>
  useSelector((state: IAppState) =>
    select(currentListIdSelector(state) === currentListIdSelector(opened) ? state : opened),
  );

const getShareableMetadata = (state: IAppState, scope: string) =>
  currentListShareableResourceSelector(state).get(scope);

/** The link of the current list that allows just this. */
export function getShareLink(state: IAppState, scope: string) {
  const container = getShareableMetadata(state, scope);
  return container && firstShareableMetadataSelector(container);
}

/** Whether a step is under way, and what takes one. */
export function useBusyFlag() {
  const [isBusy, setIsBusy] = useState(false);
  async function trackBusy<Result>(step: () => Promise<Result>): Promise<Result> {
    setIsBusy(true);
    try {
      return await step();
    } finally {
      setIsBusy(false);
    }
  }
  return [isBusy, trackBusy] as const;
}

type TurnOffOptions = {
  scope: string;
  question: ConfirmDialogOptions;
  showMessage: (message: string) => void;
  onDone: () => void;
};

/** Asks, and turns the link off that the list has by then. */
export function useTurnOffSharing({ scope, question, showMessage, onDone }: TurnOffOptions) {
  const { dispatch, getState } = useAppStore();
  const [isTurningOff, trackBusy] = useBusyFlag();
  async function turnOff(): Promise<void> {
    if (isTurningOff || !(await showConfirmDialog(question))) return;
    const { LINK_DELETED_MESSAGE, DELETE_LINK_FAILED_MESSAGE } = getLocalizedConstants();
    const isDone = await trackBusy(() => dispatch(deleteShareLink(getShareableMetadata(getState(), scope)))).then(
      () => true,
      () => false,
    );
    if (isDone) onDone();
    showMessage(isDone ? LINK_DELETED_MESSAGE : DELETE_LINK_FAILED_MESSAGE);
  }
  return { isTurningOff, turnOff };
}

/** Sends the link that the list has now. Fails when it was not sent; returns whether there was one at all. */
export const sendLink =
  (scope: string, addEventFields?: (event: SDKMetricEventRecorder) => void): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const state = getState();
    if (getShareLink(state, scope)) {
      await dispatch(shareListLinkForCollaboration(getShareableMetadata(state, scope)));
      return true;
    }
    dispatch(recordSdkEvent(EVENT.SHARE_ATTEMPTED_NO_LINK, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, addEventFields));
    return false;
  };
