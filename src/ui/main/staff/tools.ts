import { onOverrideStage, onResetDebugPreferences } from '~/actions/organise/debugPreferences';
import { LogLevel } from '~/actions/services/listService';
import { publishFeedback } from '~/actions/stores/publishFeedback';
import type { AppThunk } from '~/actions/thunk';
import { removeLastUsage } from '~/actions/tour/lastUsage';
import { type Stage, Stages } from '~/sdk/services/stages';
import { onResetFtux } from '~/state/ftux';
import { stageOverrideSelector } from '~/state/preference';
import { resetProfileState } from '~/state/profiles/profiles';
import { onResetAllTooltips } from '~/state/tooltipInfo';
import { onResetUIState } from '~/state/uiState';
import { LONG, type Tool, tell, tellAtLength } from './tool';

const publishState: AppThunk<Promise<void>> = async (_, __, { listService, clock }) => {
  const sending = listService.logDebugData('Debug', clock.now(), LogLevel.Info);
  tell(
    await sending.then(
      () => 'Succeeded',
      () => 'Failed',
    ),
  );
};

const clearLastUsage: AppThunk<Promise<void>> = (dispatch) =>
  dispatch(removeLastUsage()).catch(() => tell('Remove LAST_USAGE_TIME_STAMP failed', LONG));

export const getDefaultDebugMenuItems = (version: string): readonly Tool[] => [
  { text: version },
  { text: 'Publish Test Feedback', run: (dispatch) => dispatch(publishFeedback({ source: 'DebugMenu' })) },
  // No tip is left that it could bring back.
  { text: 'Reset Category Tooltip' },
  { text: 'Publish State', run: publishState },
  { text: 'Geofence Debug Menu', opens: 'GEOFENCE' },
  { text: 'Edit Debug Preferences', opens: 'DEBUG_PREFERENCES' },
  {
    text: 'Reset FTUX',
    run(dispatch) {
      dispatch(onResetFtux());
      return dispatch(clearLastUsage);
    },
    closes: 'after',
  },
  {
    text: 'Reset All Tooltips',
    run(dispatch) {
      dispatch(onResetAllTooltips());
      dispatch(resetProfileState());
    },
  },
  { text: 'Reset UI state', run: (dispatch) => dispatch(onResetUIState()) },
  { text: 'Create List', opens: 'CREATE_LIST' },
  { text: 'Update List', opens: 'UPDATE_LIST' },
  { text: 'Delete List', opens: 'DELETE_LIST' },
  { text: 'Clear List', opens: 'CLEAR_LIST' },
  { text: 'Clear LastTimeUsageValue', run: clearLastUsage, closes: 'after' },
];

const switchTo = (stage: Stage): Tool => ({
  text: `Switch to ${stage} Stage`,
  run(dispatch) {
    dispatch(onOverrideStage(stage));
    tellAtLength(`Changes will be reflected once you restart Bazro (${stage})`);
  },
  closes: 'after',
});

export const editDebugPreferencesDebugMenuItems: readonly Tool[] = [
  {
    text: 'Show current stage override',
    run: (_, getState) => tellAtLength(stageOverrideSelector(getState()) ?? 'No override'),
    closes: 'after',
  },
  switchTo(Stages.Gamma),
  switchTo(Stages.Prod),
  {
    text: 'Reset debug preferences',
    run(dispatch) {
      dispatch(onResetDebugPreferences());
      tellAtLength('Changes will be reflected once you restart Bazro');
    },
    closes: 'after',
  },
];
