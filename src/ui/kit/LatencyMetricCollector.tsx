import { type ReactNode, useEffect, useState } from 'react';
import { systemClock } from '~/platform/time';
import { useLatest } from './useLatest';

const metricLoadSuffix = '_load_latency';
const metricUnLoadSuffix = '_unload_latency';

type Props = {
  /** Prefix of the events' names. Without it, nothing is measured. */
  componentName?: string;
  /** The time at which the sheet around the view began to close. */
  getTimestampToHideBottomsheet?: () => number;
  recordLatency: (eventName: string, delay: number) => void;
  children: ReactNode;
};

/** Measures how long its children take to appear and, in a sheet, to disappear. */
export function LatencyMetricCollector({ children, ...inputs }: Props) {
  const [startedAt] = useState(systemClock.now);
  const latest = useLatest(inputs);
  useEffect(() => {
    const { componentName, recordLatency } = latest.current;
    if (componentName) recordLatency(componentName + metricLoadSuffix, systemClock.now() - startedAt);
    return () => {
      const { componentName, getTimestampToHideBottomsheet, recordLatency } = latest.current;
      if (componentName && getTimestampToHideBottomsheet)
        recordLatency(componentName + metricUnLoadSuffix, systemClock.now() - getTimestampToHideBottomsheet());
    };
  }, [latest, startedAt]);
  return children;
}
