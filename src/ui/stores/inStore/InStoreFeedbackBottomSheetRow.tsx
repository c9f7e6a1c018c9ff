/*
 * Asks about one item with two thumb buttons and turns the first press into a metrics event. The
 * state wasFound drives the whole row: undefined means unanswered, while true or false replaces
 * the question with thanks, marks the matching thumb and makes further presses do nothing. A
 * thumbs down also calls onPressGiveFeedback, through which the parent learns of it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { getLocalizedConstants } from '~/resources/constants';
import { getLocalizationManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch, useAppStore } from '~/ui/kit/appStore';
import { LIST_ROW_HEIGHT } from '~/ui/kit/sheet/bottomSheetStyles';
import { AlertText } from '~/ui/kit/text/AlertText';
import { Text } from '~/ui/kit/text/Text';
import type { SlotProps } from '~/ui/slots/slots';
import { ThumbButton } from '../ThumbButton';

type Props = SlotProps['InStoreFeedbackBottomSheetRow'];

/** Asks whether the customer found the item in the store. Records only the first response. */
export function InStoreFeedbackBottomSheetRow({ item, onPressGiveFeedback, negativeFeedbackSelected }: Props) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  // The prop counts only on the first render; a later change doesn't reach the state. If it is
  // set, the row starts as answered with "no": it shows the thanks and records nothing.
  const [wasFound, setWasFound] = useState(negativeFeedbackSelected ? false : undefined);

  function respond(isFound: boolean) {
    // Compare with undefined, not for truthiness: false is an answer too, and a second press after
    // it must not record again.
    if (wasFound !== undefined) return;
    setWasFound(isFound);
    if (!isFound) onPressGiveFeedback();
    const signal = isFound ? 'THUMBS_UP' : 'THUMBS_DOWN';
    const record = recordSdkEvent(EVENT.IN_STORE_KEYWORD_FEEDBACK, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) =>
      event.addItemProperties(item, getState()).addClickEventType(signal).addUserFeedbackType(signal),
    );
    dispatch(record);
  }

  const question = { item: item.value };
  // The thanks use another component than the question, so React mounts a new element instead of
  // changing the text of the old one.
  const Message = wasFound === undefined ? Text : AlertText;
  return (
    <View style={styles().row}>
      <Message style={styles().text} numberOfLines={2} ellipsizeMode="middle">
        {wasFound === undefined
          ? getLocalizationManager().getLocalizedStrings('nsl_inStoreFeedbackDidYouFindItem', question)
          : getLocalizedConstants().IN_STORE_FEEDBACK_THANKS}
      </Message>
      <ThumbButton direction="UP" size={30} isSelected={wasFound === true} onPress={() => respond(true)} />
      <View style={styles().separator} />
      <ThumbButton direction="DOWN" size={30} isSelected={wasFound === false} onPress={() => respond(false)} />
    </View>
  );
}

const styles = themed((theme) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: LIST_ROW_HEIGHT,
    paddingVertical: 8,
    paddingStart: 21,
    paddingEnd: 19,
    borderBottomWidth: 0.5,
    borderBottomColor: theme.secondaryBorderColor,
  },
  text: { flex: 1, color: theme.feedbackTextColor, fontSize: 14, lineHeight: 20 },
  separator: { width: 1, height: 24, backgroundColor: theme.borderColor },
}));
