import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import type { Feature } from '~/lists/organization';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import {
  OrganizationControlOptionsBottomSheet,
  organizationSheetHeight,
} from './OrganizationControlOptionsBottomSheet';

/** Opens the organization sheet with one section expanded, or with all of them. */
export const openOrganizationControlOptions =
  (section?: Feature): AppThunk =>
  (dispatch) => {
    dispatch(recordSdkEvent(EVENT.CLICK_TOGGLE_ORG_FEATURE_BOTTOM_SHEET, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL));
    bottomSheetManager.renderBottomSheet(<OrganizationControlOptionsBottomSheet section={section} />, {
      ingressType: 'orgFeatures',
      initialPosition: organizationSheetHeight,
      finalPosition: organizationSheetHeight,
    });
  };
