import { type ReactNode, useEffect, useState } from 'react';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { systemClock } from '~/platform/time';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { useAppDispatch } from './appStore';
import { useLatest } from './useLatest';

const metricLoadSuffix = '_load_latency';
const metricUnLoadSuffix = '_unload_latency';

type Props = {
  /** Prefix of the events' names. Without it, nothing is measured. */
  componentName?: string;
  /** The time at which the sheet around the view began to close. */
  getTimestampToHideBottomsheet?: () => number;
  children: ReactNode;
};

/** Records how long its children take to appear and, in a sheet, to disappear. */
export function LatencyMetricCollector({ children, ...inputs }: Props) {
  const dispatch = useAppDispatch();
  const [startedAt] = useState(systemClock.now);
  const latest = useLatest(inputs);
  useEffect(() => {
    function recordTimeSince(start: number, suffix: string) {
      const { componentName } = latest.current;
      if (!componentName) return;
      const delay = systemClock.now() - start;
      dispatch(
        recordSdkEvent(componentName + suffix, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => event.setDelay(delay)),
      );
    }
    recordTimeSince(startedAt, metricLoadSuffix);
    return () => {
      const { getTimestampToHideBottomsheet } = latest.current;
      if (getTimestampToHideBottomsheet) recordTimeSince(getTimestampToHideBottomsheet(), metricUnLoadSuffix);
    };
  }, [dispatch, latest, startedAt]);
  return children;
}
