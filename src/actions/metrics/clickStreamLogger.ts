import type { AppThunk } from '~/actions/thunk';
import { MetricsConfig } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';

/** Records a page hit in the host's clickstream. */
export const logClickStreamForPageHit =
  (refTag = `ref_tamu_${MetricsConfig.APP_NAME}_il`): AppThunk =>
  (_, __, { applicationContext, kova }) => {
    const { TEAM_NAME, PAGE_TYPE, SUB_PAGE_TYPE, HIT_TYPE, PAGE_TYPE_ID } = MetricsConfig;
    try {
      const logger = applicationContext.getMetricLoggerModule();
      const event = logger
        .createClickstreamMetricEvent('norrashoppinglistjs')
        .setUsageInfo({
          teamName: TEAM_NAME,
          pageType: PAGE_TYPE,
          subPageType: SUB_PAGE_TYPE,
          hitType: HIT_TYPE,
          pageTypeId: PAGE_TYPE_ID,
        })
        .setAnonymous(true)
        .addDataPoint({ name: 'ref-override', value: refTag, type: logger.DataPointTypeCK, sample: 1 });
      event.record();
      logger.recordClickstreamMetricEvent(event);
    } catch {
      kova.start(EVENT.CLICK_STREAM_FAIL).record();
    }
  };
