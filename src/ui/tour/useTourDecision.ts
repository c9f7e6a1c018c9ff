import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { decideFtux } from '~/actions/tour/decideFtux';
import type { FtuxSegment } from '~/actions/tour/ftux';
import { isListRefreshedSelector } from '~/sdk/state/list';
import { hasLapsedBazroSelector, shouldShowFtuxV2ToLapsedCustomers } from '~/selectors/ftux';
import { isFinishedFtuxSelector } from '~/state/ftux';
import { isPageShownSelector } from '~/state/subscriptions';
import { useAppDispatch } from '~/ui/kit/appStore';
import { useLayersAbove } from '~/ui/kit/ModalLayer';
import { useIsFieldOpen } from '~/ui/kit/text/openFields';
import { useTimer } from '~/ui/kit/useTimer';

/** Lets customers see their list first. */
const TOUR_DELAY_MS = 2000;

/** Decides again whenever an input changes. Returns the customer's segment while the tour shows. */
export function useTourDecision(page: { areImagesReady: boolean; startTime: number; appMountTime: number }) {
  const { areImagesReady, startTime, appMountTime } = page;
  const dispatch = useAppDispatch();
  const timer = useTimer();
  const [segment, setSegment] = useState<FtuxSegment>();
  const hasShown = useRef(false);

  const isFinished = useSelector(isFinishedFtuxSelector);
  useEffect(() => {
    if (isFinished) setSegment(undefined);
  }, [isFinished]);

  const isPageShown = useSelector(isPageShownSelector);
  const isCovered = useLayersAbove() > 0;
  const isTyping = useIsFieldOpen();
  // A new customer who adds an item before the decision gets no tour: it is for empty lists.
  const isWaiting = segment === undefined && isPageShown && !isCovered && !isTyping;
  const decisionKey = [
    areImagesReady,
    isFinished,
    useSelector(isListRefreshedSelector),
    useSelector(shouldShowFtuxV2ToLapsedCustomers),
    useSelector(hasLapsedBazroSelector),
  ].join();
  const lastDecisionKey = useRef<string>(undefined);
  useEffect(() => {
    if (!isWaiting || lastDecisionKey.current === decisionKey) return;
    timer.start(async () => {
      lastDecisionKey.current = decisionKey;
      const canReset = !hasShown.current;
      const decided = await dispatch(decideFtux({ areImagesReady, startTime, appMountTime, canReset }));
      if (decided) hasShown.current = true;
      setSegment(decided);
    }, TOUR_DELAY_MS);
    return timer.stop;
  }, [dispatch, timer, areImagesReady, startTime, appMountTime, isWaiting, decisionKey]);

  return isPageShown ? segment : undefined;
}
