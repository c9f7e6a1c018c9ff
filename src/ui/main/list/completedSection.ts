/** The section of done items, which the customer opens and closes. */
import { createContext, useCallback, useMemo, useState } from 'react';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';

/** Shared by all parts of one list; without a list around them it is closed. */
export const CompletedSectionContext = createContext({
  isCompletedSectionExpanded: false,
  toggleCompletedHandler() {},
});

/** Returns whether the section is open, and what opens and closes it. */
export function useSectionToggle(expandEvent: string, collapseEvent: string): readonly [boolean, () => void] {
  const dispatch = useAppDispatch();
  const [isExpanded, setIsExpanded] = useState(false);
  const toggle = useCallback(() => {
    dispatch(recordSdkEvent(isExpanded ? collapseEvent : expandEvent, PUBLISH_SINK_CONFIG.QUARN_ONLY));
    setIsExpanded(!isExpanded);
  }, [dispatch, isExpanded, expandEvent, collapseEvent]);
  return [isExpanded, toggle];
}

/** For the context around a list. */
export function useCompletedSection() {
  const [isCompletedSectionExpanded, toggleCompletedHandler] = useSectionToggle(
    EVENT.COMPLETED_SECTION_EXPANDED,
    EVENT.COMPLETED_SECTION_COLLAPSED,
  );
  return useMemo(
    () => ({ isCompletedSectionExpanded, toggleCompletedHandler }),
    [isCompletedSectionExpanded, toggleCompletedHandler],
  );
}
