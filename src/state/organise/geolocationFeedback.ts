/** Asks the customer whether a notification near a store came at the right place. */
import type { ListSdk } from '~/sdk/facade/listSdk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { ActionType } from '~/state/actionTypes';
import { EVENT } from '~/state/metrics/events';
import type { PreferenceAction } from '~/state/preference';
import type { AppThunk } from '~/state/thunk';

/**
 * Loading overwrites the notification id of an earlier prompt. Without an id, the reducer stores
 * an empty string, so the old one doesn't linger.
 */
export const onLoadGeolocationFeedback =
  (geofenceFeedbackNotificationId: string | undefined, ingressType: string): AppThunk =>
  (dispatch, _, { listApi }) => {
    const type = ActionType.LOAD_GEOLOCATION_FEEDBACK;
    dispatch({ type, geofenceFeedbackNotificationId } satisfies PreferenceAction);
    record(listApi, EVENT.GEOLOCATION_FEEDBACK_LOAD, ingressType);
  };

/**
 * Changes no state: the id that was stored on load stays there.
 */
export const onDismissGeolocationFeedback =
  (ingressType: string): AppThunk =>
  (_, __, { listApi }) =>
    record(listApi, EVENT.GEOLOCATION_FEEDBACK_FINISH, ingressType);

function record(listApi: ListSdk, eventName: string, ingressType: string): void {
  const event = listApi.startSDKMetricEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY).addIngressType(ingressType);
  // Nobody waits for the recording. The catch keeps a rejected promise from surfacing as an
  // unhandled rejection, so a metrics failure doesn't disturb the feedback prompt.
  event.recordEvent().catch(() => undefined);
}
