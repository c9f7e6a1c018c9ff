/**
 * Records when the feedback sheet for a notification near a store opens and closes, and stores the notification's id.
 */

import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { ActionType } from '~/state/actionTypes';
import { EVENT } from '~/state/metrics/events';
import type { PreferenceAction } from '~/state/preference';

export const onLoadGeolocationFeedback =
  (geofenceFeedbackNotificationId: string | undefined, ingressType: string): AppThunk =>
  (dispatch) => {
    const type = ActionType.LOAD_GEOLOCATION_FEEDBACK;
    dispatch({ type, geofenceFeedbackNotificationId } satisfies PreferenceAction);
    dispatch(record(EVENT.GEOLOCATION_FEEDBACK_LOAD, ingressType));
  };

export const onDismissGeolocationFeedback = (ingressType: string) =>
  record(EVENT.GEOLOCATION_FEEDBACK_FINISH, ingressType);

const record = (eventName: string, ingressType: string) =>
  recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => event.addIngressType(ingressType));
