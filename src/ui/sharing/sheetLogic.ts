/** Shared hooks and actions of the sharing sheets. */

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
import { createSameCustomerCheck } from '~/state/auth';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { useAppStore } from '~/ui/kit/appStore';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { showSharingBanner } from './sharingBanner';

/** The greatest height of the sharing sheets, as a fraction of the window's. */
export const FINAL_POSITION = 0.5;

export type SharingSheetProps = Partial<SheetContentProps> & {
  /** The height of the page's top bar, which banners must not cover. */
  bannerPaddingTopOffset?: number;
};

/**
 * Returns the state at the time when the sheet was opened. Closes the sheet when another list becomes the current one:
 * the sheet's actions change the current list.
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

/** Selects from the current state or, once another list is the current one, from the state at the sheet's opening. */
export const useSheetListSelector = <Result>(opened: IAppState, select: (state: IAppState) => Result): Result =>
  useSelector((state: IAppState) =>
    select(currentListIdSelector(state) === currentListIdSelector(opened) ? state : opened),
  );

const getShareableMetadata = (state: IAppState, scope: string) =>
  currentListShareableResourceSelector(state).get(scope);

/** Returns the current list's link with this scope, if any. */
export function getShareLink(state: IAppState, scope: string) {
  const container = getShareableMetadata(state, scope);
  return container && firstShareableMetadataSelector(container);
}

/** Returns whether a task is running, and a function that runs one. */
export function useBusyFlag() {
  const [isBusy, setIsBusy] = useState(false);
  async function trackBusy<Result>(task: () => Promise<Result>): Promise<Result> {
    setIsBusy(true);
    try {
      return await task();
    } finally {
      setIsBusy(false);
    }
  }
  return [isBusy, trackBusy] as const;
}

/** Returns a function that shows a message, but only to the customer who opened the sheet. */
export function useSharingMessage(bannerPaddingTopOffset?: number): (message: string) => void {
  const { getState } = useAppStore();
  const [isSameCustomer] = useState(() => createSameCustomerCheck(getState));
  return (message) => {
    if (isSameCustomer()) showSharingBanner(message, bannerPaddingTopOffset);
  };
}

type TurnOffOptions = {
  scope: string;
  question: ConfirmDialogOptions;
  showMessage: (message: string) => void;
  onDone: () => void;
};

/** Asks for confirmation and deletes the list's link. Reads the link after the confirmation: it may have changed. */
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

/** Sends the list's current link. Resolves to `false` if it has none, and rejects if sending fails. */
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
