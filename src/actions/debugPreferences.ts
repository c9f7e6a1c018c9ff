/** Settings of the debug menu. */
import type { Stage } from '~/sdk/services/stages';
import { ActionType } from '~/state/actionTypes';
import type { PreferenceAction } from '~/state/preference';

export const onResetDebugPreferences = (): PreferenceAction => ({ type: ActionType.RESET_DEBUG_PREFERENCES });

/** Selects the deployment of the services to use. */
export const onOverrideStage = (stageOverride: Stage): PreferenceAction => ({
  type: ActionType.OVERRIDE_STAGE,
  stageOverride,
});
