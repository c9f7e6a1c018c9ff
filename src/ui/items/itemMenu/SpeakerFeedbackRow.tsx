import { useState } from 'react';
import { onClickSpeakerFeedback } from '~/actions/items/changeItems';
import type { DisplayItem } from '~/lists/displayItem';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import { TESTID } from '~/ui/kit/testIds';
import { recordItemEvent } from './menuActions';

/** Lets the customer report that the item names the wrong speaker. */
export function SpeakerFeedbackRow({ item, isOnline }: { item: DisplayItem; isOnline: boolean }) {
  const dispatch = useAppDispatch();
  const [isFeedbackClicked, setIsFeedbackClicked] = useState(false);
  const testID = item.value + TESTID.SPEAKER_ATTRIBUTION_FEEDBACK;
  if (isFeedbackClicked)
    return <GenericBottomSheetRow title={getLocalizedConstants().THANKS_FEEDBACK} testID={testID} disabled />;
  if (item.isAddedAnonymously) return null;

  const title = getLocalizationManager().getLocalizedStrings('notUser', { user: item.formattedName ?? '' });
  return (
    <GenericBottomSheetRow
      title={title}
      textStyle={!isOnline && styles().muted}
      testID={testID}
      disabled={!isOnline}
      isFinal
      onPress={() => {
        setIsFeedbackClicked(true);
        dispatch(recordItemEvent(EVENT.CLICK_FEEDBACK_INCORRECT_SPEAKER, item));
        dispatch(onClickSpeakerFeedback(item)).catch(() => undefined);
      }}
    />
  );
}

const styles = themed((theme) => ({ muted: { color: theme.primaryStrikethroughColor } }));
