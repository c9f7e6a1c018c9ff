import { onOverrideStage, onResetDebugPreferences } from '~/actions/debugPreferences';
import { LogLevel } from '~/actions/listService/listService';
import { publishFeedback } from '~/actions/stores/publishFeedback';
import type { AppThunk } from '~/actions/thunk';
import { removeLastUsage } from '~/actions/tour/lastUsage';
import { type Stage, Stages } from '~/sdk/services/stages';
import { onResetFtux } from '~/state/ftux';
import { stageOverrideSelector } from '~/state/preference';
import { resetProfileState } from '~/state/profiles/profiles';
import { onResetAllTooltips } from '~/state/tooltipInfo';
import { onResetUIState } from '~/state/uiState';
import { LONG_TIMEOUT_MS, showLongMessage, showMessage, type Tool } from './tool';

const publishState: AppThunk<Promise<void>> = async (_, __, { listService, clock }) => {
  const sending = listService.logDebugData('Debug', clock.now(), LogLevel.Info);
  showMessage(
    await sending.then(
      () => 'Succeeded',
      () => 'Failed',
    ),
  );
};

const clearLastUsage: AppThunk<Promise<void>> = (dispatch) =>
  dispatch(removeLastUsage()).catch(() => showMessage('Remove LAST_USAGE_TIME_STAMP failed', LONG_TIMEOUT_MS));

export const getDefaultDebugMenuItems = (version: string): readonly Tool[] => [
  { text: version },
  { text: 'Publish Test Feedback', run: (dispatch) => dispatch(publishFeedback({ source: 'DebugMenu' })) },
  // Does nothing: only hosts show this tip, and they reset it with `onResetCategoryTooltip`.
  { text: 'Reset Category Tooltip' },
  { text: 'Publish State', run: publishState },
  { text: 'Geofence Debug Menu', submenu: 'GEOFENCE' },
  { text: 'Edit Debug Preferences', submenu: 'DEBUG_PREFERENCES' },
  {
    text: 'Reset FTUX',
    run(dispatch) {
      dispatch(onResetFtux());
      return dispatch(clearLastUsage);
    },
    closeMenu: 'after',
  },
  {
    text: 'Reset All Tooltips',
    run(dispatch) {
      dispatch(onResetAllTooltips());
      dispatch(resetProfileState());
    },
  },
  { text: 'Reset UI state', run: (dispatch) => dispatch(onResetUIState()) },
  { text: 'Create List', submenu: 'CREATE_LIST' },
  { text: 'Update List', submenu: 'UPDATE_LIST' },
  { text: 'Delete List', submenu: 'DELETE_LIST' },
  { text: 'Clear List', submenu: 'CLEAR_LIST' },
  { text: 'Clear LastTimeUsageValue', run: clearLastUsage, closeMenu: 'after' },
];

const switchTo = (stage: Stage): Tool => ({
  text: `Switch to ${stage} Stage`,
  run(dispatch) {
    dispatch(onOverrideStage(stage));
    showLongMessage(`Changes will be reflected once you restart Bazro (${stage})`);
  },
  closeMenu: 'after',
});

export const editDebugPreferencesDebugMenuItems: readonly Tool[] = [
  {
    text: 'Show current stage override',
    run: (_, getState) => showLongMessage(stageOverrideSelector(getState()) ?? 'No override'),
    closeMenu: 'after',
  },
  switchTo(Stages.Gamma),
  switchTo(Stages.Prod),
  {
    text: 'Reset debug preferences',
    run(dispatch) {
      dispatch(onResetDebugPreferences());
      showLongMessage('Changes will be reflected once you restart Bazro');
    },
    closeMenu: 'after',
  },
];
