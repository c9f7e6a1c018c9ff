/*
 * Connects an accordion, which reports when the rows above the list should show or hide, to React
 * and the store. Each report starts the animation of the tab header, updates the state returned to
 * the caller and records an event.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';
import type { AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { EVENT } from '~/state/metrics/events';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';
import type { StartTabHeaderAnimation } from '~/ui/kit/tabContext';
import { useLatest } from '~/ui/kit/useLatest';
import { createAccordionHeader } from './accordionHeader';

/** Folds the rows above the list as it scrolls. `listEventHandlers` is `undefined` while the feature is off. */
export function useAccordionHeader(startTabHeaderAnimation: StartTabHeaderAnimation | undefined) {
  const dispatch = useAppDispatch();
  const isEnabled = useSelector((state: IAppState) => featureStore().isAccordionHeaderEnabledSelector(state));
  const [isSubHeaderVisible, setIsSubHeaderVisible] = useState(true);
  const animate = useLatest(startTabHeaderAnimation);
  // Created once per mount, so the callback stays that of the first render. It reads the animation
  // through a ref to call the latest one.
  const [accordion] = useState(() =>
    createAccordionHeader((isVisible) => {
      animate.current?.(isVisible ? 'EXPAND' : 'COLLAPSE');
      setIsSubHeaderVisible(isVisible);
      dispatch(recordAccordionEvent(isVisible));
    }),
  );
  // Only the handlers for the list depend on the feature; onSubHeaderHeightChange is returned in
  // either case.
  const { onSubHeaderHeightChange, ...listEventHandlers } = accordion;
  return { isSubHeaderVisible, onSubHeaderHeightChange, listEventHandlers: isEnabled ? listEventHandlers : undefined };
}

const recordAccordionEvent =
  (isVisible: boolean): AppThunk =>
  (_, __, { metrics }) => {
    metrics.startLogQuarn(isVisible ? EVENT.SHOW_ACCORDION_HEADER : EVENT.HIDE_ACCORDION_HEADER).recordEvent();
  };
