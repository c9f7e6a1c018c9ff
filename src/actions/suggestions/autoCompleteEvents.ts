import { recordSdkSuccess } from '~/actions/metrics/sdkEvents';
import type { AppThunk } from '~/actions/thunk';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import type { KeywordSuggestion } from './autoComplete';

const { BOTH_QUARN_OSTREL } = PUBLISH_SINK_CONFIG;

/** Records the length of the input when the customer taps a completion. */
export const recordInputMetrics =
  (length: number): AppThunk =>
  (dispatch) => {
    dispatch(
      recordSdkSuccess(EVENT.AUTO_COMPLETE_INPUT, BOTH_QUARN_OSTREL, (event) =>
        event.addEventType(`Character_length:${length}`),
      ),
    );
  };

export const recordKeywordMetrics =
  ({ index, spellCorrected }: KeywordSuggestion): AppThunk =>
  (dispatch) => {
    dispatch(
      recordSdkSuccess(EVENT.AUTO_COMPLETE_KEYWORD, BOTH_QUARN_OSTREL, (event) => {
        event.addKeywordIndex(index);
        if (spellCorrected) event.addEventType('Spell_Correction');
      }),
    );
  };
