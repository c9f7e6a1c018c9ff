import { type ReactNode, useEffect, useState } from 'react';
import { systemClock } from '~/platform/time';
import { useLatest } from './useLatest';

const metricLoadSuffix = '_load_latency';
const metricUnLoadSuffix = '_unload_latency';

type Props = {
  /** Begins the names of the events; without it nothing is measured. */
  componentName?: string;
  /** When the sheet that shows the view began to hide. */
  getTimestampToHideBottomsheet?: () => number;
  recordLatency: (eventName: string, delay: number) => void;
  children: ReactNode;
};

/** Measures how long the view within took to appear and, in a sheet, to go away. */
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
