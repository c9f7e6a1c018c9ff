/** Builds the payloads of an app event for the two analytics sinks. */
import type { AppSession } from '~/core/context/appSessionData';
import type { RawData } from '~/sdk/metrics/metricData';
import {
  getItemMetricData,
  type ILogEventRequest,
  type IOstrelRequest,
  ostrelRequest,
  pick,
  sharedOstrelProperties,
  sharedQuarnFields,
} from '~/sdk/metrics/sinkRecords';
import type { QueuedMetric } from '~/state/metric';

export const createILogEventRequest = (event: QueuedMetric): ILogEventRequest => ({
  directedUserId: event.metricData.directedId,
  ...sharedQuarnFields(event),
  ...pick(event.metricData, ['actorId', 'actorIdType', 'ownerCustomerId']),
});

export const createIOstrelRequest = (event: QueuedMetric, session: AppSession): IOstrelRequest =>
  ostrelRequest(event, session, shortVersion(event.bundleVersion), {
    appName: session.appName,
    eventName: event.eventName + event.suffix,
    ...sharedOstrelProperties(event, session, event.metricData.directedId, {
      bundleVersion: event.bundleVersion,
      zentryVersion: session.zentryVersion,
      index: event.metricData.index,
      isFirstTimeInApp: session.firstTimeApp,
    }),
    ...event.metricData.eventInfo,
    ...getItemMetricData(event.metricData),
    ...getScreenMetricData(event),
  });

/** Ostrel expects versions without the suffix that the build appends. */
const shortVersion = (version: string): string | undefined => version.replace(/\.0(\.abs)?$/, '') || undefined;

function getScreenMetricData({ metricData: { screenSize } }: QueuedMetric): RawData {
  if (!screenSize) return {};
  const { width, height, scale, fontScale } = screenSize;
  return { screenWidth: width, screenHeight: height, screenScale: scale, screenFontScale: fontScale };
}
