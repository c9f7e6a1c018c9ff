/** Whether the section of completed items is expanded. */
import { createContext, useCallback, useMemo, useState } from 'react';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';

/** Shared by all parts of one list. Collapsed without a provider. */
export const CompletedSectionContext = createContext({
  isCompletedSectionExpanded: false,
  toggleCompletedHandler() {},
});

/** Returns whether a section is expanded, and a function that toggles it and records the event. */
export function useSectionToggle(expandEvent: string, collapseEvent: string): readonly [boolean, () => void] {
  const dispatch = useAppDispatch();
  const [isExpanded, setIsExpanded] = useState(false);
  const toggle = useCallback(() => {
    dispatch(recordSdkEvent(isExpanded ? collapseEvent : expandEvent, PUBLISH_SINK_CONFIG.QUARN_ONLY));
    setIsExpanded(!isExpanded);
  }, [dispatch, isExpanded, expandEvent, collapseEvent]);
  return [isExpanded, toggle];
}

/** Returns the value for `CompletedSectionContext`. */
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
