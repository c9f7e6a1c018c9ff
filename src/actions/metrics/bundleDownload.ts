import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';

/** How long the customer waited for the screen's code, where the host tells when they asked for it. */
export const logBundleDownloadMetrics =
  (initialIngressTime: number | undefined, now: number): AppThunk =>
  (_, __, { listApi }) => {
    if (!initialIngressTime) return;
    const event = listApi
      .startSDKMetricEvent(EVENT.BUNDLE_DOWNLOAD_TIME, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL)
      .addRawData({ initialIngressTime });
    event.setDelay(now - initialIngressTime);
    event.recordDone(true).catch(() => undefined);
  };
