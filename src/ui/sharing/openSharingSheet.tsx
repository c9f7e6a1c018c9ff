/** Opens the sharing sheet that the host's features select, and records the opening. */

import { Dimensions } from 'react-native';
import { endEvent, ignoreResult } from '~/actions/metrics/recordOutcome';
import type { AppServices, AppThunk } from '~/actions/thunk';
import { featureStore } from '~/core/features/current';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { isOnlineSelector } from '~/sdk/state/network';
import { actorRole } from '~/selectors/actorRole';
import { customerIdSelector } from '~/selectors/currentList';
import { currentListCollaboratorInfoListSelector } from '~/selectors/listMetadata';
import { getFailureMessage } from '~/state/getFailureMessage';
import { EVENT } from '~/state/metrics/events';
import { EVENT_TYPE, LIST_READ_SCOPE, PAGE_NAME } from '~/state/sharing/scopes';
import type { IAppState } from '~/state/state';
import type { MarketingIngress } from '~/state/uiState';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { PermanentSharingBottomSheet } from './PermanentSharingBottomSheet';
import { ShareBottomSheet } from './ShareBottomSheet';
import { ShareListBottomSheet } from './ShareListBottomSheet';
import { FINAL_POSITION, getShareLink } from './sheetLogic';

/** The height in points that the permanent-sharing sheet needs, above Android's three-button navigation. */
const allRowsHeight = 284;

/** `ingress` is set if a marketing link opens the sheet instead of the share button. */
export const openSharingSheet =
  (bannerPaddingTopOffset: number, ingress?: MarketingIngress): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { Sheet, initialPosition } = chooseSheet(state);
    ignoreResult(dispatch(startOpeningEvent(ingress)).recordEvent());
    bottomSheetManager.renderBottomSheet(<Sheet bannerPaddingTopOffset={bannerPaddingTopOffset} />, {
      initialPosition,
      finalPosition: FINAL_POSITION,
    });
  };

/** Opens the sheet for a marketing link. If that fails, records the failure and leaves the page as it is. */
export const openSheetForMarketing =
  (bannerPaddingTopOffset: number, ingress: MarketingIngress): AppThunk =>
  (dispatch) => {
    try {
      dispatch(openSharingSheet(bannerPaddingTopOffset, ingress));
    } catch (failure) {
      endEvent(dispatch(startOpeningEvent(ingress)), getFailureMessage(failure) ?? '');
    }
  };

const startOpeningEvent =
  (ingress?: MarketingIngress): AppThunk<ReturnType<AppServices['listApi']['startSDKMetricEvent']>> =>
  (_, getState, { listApi }) => {
    const state = getState();
    const isPermanent = featureStore().isPermanentSharingNewCXEnabledSelector(state);
    const defaultEvent = isPermanent ? EVENT.CLICK_SHARE_INGRESS : EVENT.SHARE_INGRESS_CLICK;
    const event = listApi
      .startSDKMetricEvent(ingress ? EVENT.CLICK_SHARE_INGRESS_MARKETING : defaultEvent, PUBLISH_SINK_CONFIG.QUARN_ONLY)
      .addPageName(PAGE_NAME.NAVIGATION_HEADER);
    if (ingress) event.addIngressType(ingress);
    if (!ingress && !isPermanent) return event;
    return event
      .addActorRole(actorRole(state) ?? '')
      .addOwnerCustomerId(customerIdSelector(state))
      .addEventType(EVENT_TYPE.PERMANENT_SHARE);
  };

/** Heights are fractions of the window's. */
function chooseSheet(state: IAppState) {
  const features = featureStore();
  const initialPosition = features.isUvzSendListEnabledSelector(state) ? 0.48 : 0.36;
  if (features.isPermanentSharingNewCXEnabledSelector(state)) {
    const isSharedWithSeveral = currentListCollaboratorInfoListSelector(state).length > 1;
    const neededPosition = isSharedWithSeveral ? FINAL_POSITION : allRowsHeight / Dimensions.get('window').height;
    const position = Math.max(initialPosition, Math.min(FINAL_POSITION, neededPosition));
    return { Sheet: PermanentSharingBottomSheet, initialPosition: position };
  }
  if (features.isUVZP2NewCXEnabledSelector(state)) return { Sheet: ShareListBottomSheet, initialPosition };
  const hasTwoRows = isOnlineSelector(state) && getShareLink(state, LIST_READ_SCOPE)?.shareStatus === 'SHARED';
  return { Sheet: ShareBottomSheet, initialPosition: hasTwoRows ? 0.3 : 0.25 };
}
