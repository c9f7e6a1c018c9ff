/** Applies the sorting, filter or grouping of a tapped chip. */

import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import type { OrgProvider } from '~/lists/providers';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { activeTabTypeSelector } from '~/selectors/tabs';
import type { ActionType } from '~/state/actionTypes';
import { UNKNOWN } from '~/state/auth';
import type { ChoiceDetails } from '~/state/preference';
import { selectedProfileIdSelector } from '~/state/profiles/profiles';

type Change = (typeof ActionType)[
  | 'ORGANIZATION_FEATURE_CHANGE'
  | 'ORGANIZATION_FEATURE_FILTERING_CLEAR'
  | 'ORGANIZATION_FEATURE_GROUPING_CLEAR'];

export const setActiveProvider =
  (type: Change, provider: OrgProvider, additionalPayload?: ChoiceDetails): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    dispatch(
      recordSdkEvent(`${type}_${provider.feature}`, PUBLISH_SINK_CONFIG.BOTH_QUARN_OSTREL, (event) =>
        event.addRawData({ clickEventType: provider.type }).addPageName(activeTabTypeSelector(state) ?? UNKNOWN),
      ),
    );
    dispatch({ type, payload: { provider, profileId: selectedProfileIdSelector(state), additionalPayload } });
  };
