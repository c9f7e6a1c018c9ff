import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { onLoadGeolocationFeedback } from '~/actions/stores/geolocationFeedback';
import type { AppThunk } from '~/actions/thunk';
import { stringOr } from '~/sdk/model/reading';
import { ingressInfoSelector } from '~/state/appState';
import { geofenceNotificationIdSelector } from '~/state/preference';
import type { IAppState } from '~/state/state';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { GeolocationFeedback } from './GeolocationFeedback';

/**
 * The list menu's row for feedback on notifications near stores. If such a notification opened the app, the feedback
 * sheet opens as soon as the row appears, once for each notification.
 */
export function LocationNotificationFeedback() {
  const dispatch = useAppDispatch();
  const isNew = useSelector(isNotificationNewSelector);
  const open = () => dispatch(openFeedbackBottomSheet());
  // biome-ignore lint/correctness/useExhaustiveDependencies: only open the sheet when the row appears
  useEffect(() => {
    if (isNew) open();
  }, []);
  return <GenericBottomSheetRow title="Location Notification Feedback" onPress={open} />;
}

function isNotificationNewSelector(state: IAppState): boolean {
  const id = notificationIdSelector(state);
  const isFromNotification = ingressInfoSelector(state).query.get('ref') === 'nsl_geofencing';
  return isFromNotification && id !== '' && id !== geofenceNotificationIdSelector(state);
}

const notificationIdSelector = (state: IAppState) =>
  stringOr(ingressInfoSelector(state).query.get('notificationId'), undefined);

const openFeedbackBottomSheet = (): AppThunk => (dispatch, getState) => {
  const ingressType = 'Ingress_from_list_menu';
  bottomSheetManager.renderBottomSheet(<GeolocationFeedback ingressType={ingressType} />, {
    ingressType: 'GeolocationFeedback',
    initialPosition: 0.25,
    finalPosition: 0.25,
    onOpen() {
      dispatch(onLoadGeolocationFeedback(notificationIdSelector(getState()), ingressType));
    },
  });
};
