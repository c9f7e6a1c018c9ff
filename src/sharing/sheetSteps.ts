/** What the sharing sheets have in common. */
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { deleteShareLink } from '~/actions/sharing/links';
import { shareListLinkForCollaboration } from '~/actions/sharing/sendList';
import type { AppThunk } from '~/actions/thunk';
import type { Question } from '~/platform/ports';
import { ask } from '~/platform/question';
import { getLocalizedConstants } from '~/resources/constants';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import type { SDKMetricEventRecorder } from '~/sdk/metrics/sdkMetricEventRecorder';
import { currentListIdSelector } from '~/sdk/state/list';
import { currentListShareableResourceSelector, firstShareableMetadataSelector } from '~/selectors/listMetadata';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { useAppStore } from '~/uikit/appStore';
import type { SheetContentProps } from '~/uikit/sheet/sheetOptions';

export type SharingSheetProps = Partial<SheetContentProps> & {
  /** What the page shows at its top, which banners must not cover. */
  bannerPaddingTopOffset?: number;
};

/**
 * The state as it was when the sheet opened. Its steps are taken on the list on the screen: when another one comes there, the
 * sheet goes.
 */
export function useOpenedState(close?: () => Promise<void>): IAppState {
  const { getState } = useAppStore();
  const [opened] = useState(getState);
  const isSameList = useSelector((state: IAppState) => currentListIdSelector(state) === currentListIdSelector(opened));
  useEffect(() => {
    if (!isSameList) void close?.();
  }, [isSameList, close]);
  return opened;
}

/** What the sheet shows of its list: as it is now or, once another list has taken its place, as it was. */
export const useOfOpenedList = <Result>(opened: IAppState, select: (state: IAppState) => Result): Result =>
  useSelector((state: IAppState) =>
    select(currentListIdSelector(state) === currentListIdSelector(opened) ? state : opened),
  );

const containerOf = (state: IAppState, scope: string) => currentListShareableResourceSelector(state).get(scope);

/** The link of the current list that allows just this. */
export function linkOf(state: IAppState, scope: string) {
  const container = containerOf(state, scope);
  return container && firstShareableMetadataSelector(container);
}

/** Whether a step is under way, and what takes one. */
export function useBusy() {
  const [isBusy, setIsBusy] = useState(false);
  async function whileBusy<Result>(step: () => Promise<Result>): Promise<Result> {
    setIsBusy(true);
    try {
      return await step();
    } finally {
      setIsBusy(false);
    }
  }
  return [isBusy, whileBusy] as const;
}

type TurningOff = {
  scope: string;
  question: Question;
  tell: (message: string) => void;
  onDone: () => void;
};

/** Asks, and turns the link off that the list has by then. */
export function useTurningOff({ scope, question, tell, onDone }: TurningOff) {
  const { dispatch, getState } = useAppStore();
  const [isTurningOff, whileBusy] = useBusy();
  async function turnOff(): Promise<void> {
    if (isTurningOff || !(await ask(question))) return;
    const { LINK_DELETED_MESSAGE, DELETE_LINK_FAILED_MESSAGE } = getLocalizedConstants();
    const isDone = await whileBusy(() => dispatch(deleteShareLink(containerOf(getState(), scope)))).then(
      () => true,
      () => false,
    );
    if (isDone) onDone();
    tell(isDone ? LINK_DELETED_MESSAGE : DELETE_LINK_FAILED_MESSAGE);
  }
  return { isTurningOff, turnOff };
}

/** Sends the link that the list has now. Fails when it was not sent; returns whether there was one at all. */
export const sendLink =
  (scope: string, describe: (event: SDKMetricEventRecorder) => void = () => {}): AppThunk<Promise<boolean>> =>
  async (dispatch, getState, { listApi }) => {
    const state = getState();
    if (linkOf(state, scope)) {
      await dispatch(shareListLinkForCollaboration(containerOf(state, scope)));
      return true;
    }
    const event = listApi.startSDKMetricEvent(EVENT.SHARE_ATTEMPTED_NO_LINK, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL);
    describe(event);
    await event.recordEvent().catch(() => undefined);
    return false;
  };
