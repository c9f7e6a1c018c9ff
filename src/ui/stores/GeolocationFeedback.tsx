import { useState } from 'react';
import { TouchableOpacity, View } from 'react-native';
import { recordSdkSuccess } from '~/actions/metrics/sdkEvents';
import { onPressEditStorePreferences } from '~/actions/stores/editStorePreferences';
import { onDismissGeolocationFeedback } from '~/actions/stores/geolocationFeedback';
import { publishFeedback } from '~/actions/stores/publishFeedback';
import { getLocalizedConstants } from '~/resources/constants';
import { bannerManager } from '~/resources/notices';
import { themed } from '~/resources/themed';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { EVENT } from '~/state/metrics/events';
import { useAppDispatch } from '~/ui/kit/appStore';
import { FeedbackSubmitButton } from '~/ui/kit/buttons/coreButtons';
import { ImageIcon } from '~/ui/kit/ImageIcon';
import { GenericBottomSheetList } from '~/ui/kit/rows/GenericBottomSheetList';
import { bottomSheetManager } from '~/ui/kit/sheet/bottomSheetManager';
import { bottomSheetStyles } from '~/ui/kit/sheet/bottomSheetStyles';
import type { SheetContentProps } from '~/ui/kit/sheet/sheetOptions';
import { Text } from '~/ui/kit/text/Text';
import { ThumbButton } from './ThumbButton';

type Signal = 'THUMBS_UP' | 'THUMBS_DOWN';

/** Reasons why a notification didn't help: the text on the screen by the value that is published. */
const FEEDBACK_SUGGESTIONS = {
  not_near_store: "I'm not near Greyvale",
  driving_by: "I'm not at Greyvale, I was driving by",
  walking_by: "I'm not at Greyvale, I was walking by",
  at_nearby_store: "I'm not at Greyvale, I'm at a nearby store",
  already_started_shopping: 'I already started shopping in-store',
  already_got_notification: 'I already got the notification',
} as const;
type Suggestion = keyof typeof FEEDBACK_SUGGESTIONS;

type Props = Partial<SheetContentProps> & {
  /** Where the sheet was opened from. */
  ingressType: string;
};

/** Asks whether a notification near a store helped. Publishes each tap at once, before the customer submits. */
export function GeolocationFeedback({ ingressType, close, ...sheet }: Props) {
  const dispatch = useAppDispatch();
  const [signal, setSignal] = useState<Signal>();
  const isUnhelpful = signal === 'THUMBS_DOWN';
  const [selected, setSelected] = useState<readonly Suggestion[]>([]);
  const publish = (feedback: object) => void dispatch(publishFeedback(feedback)).catch(() => undefined);

  function saveSignal(feedbackSignal: Signal) {
    setSignal(feedbackSignal);
    dispatch(
      recordSdkSuccess(EVENT.GEOLOCATION_FEEDBACK, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) =>
        event.addClickEventType(feedbackSignal).addUserFeedbackType(feedbackSignal).addIngressType(ingressType),
      ),
    );
    // Not a typo: the service expects `ingresssType` next to a signal, but `ingressType` next to a suggestion.
    publish({ feedbackSignal, ingresssType: ingressType });
  }

  function closeWithThanks() {
    void close?.();
    bannerManager.renderBanner({ message: 'Thank you for your feedback' });
  }

  function toggle(suggestion: Suggestion) {
    const others = selected.filter((other) => other !== suggestion);
    setSelected(selected.includes(suggestion) ? others : [...others, suggestion]);
    publish({ ingressType, suggestion });
  }

  const thumbs = (
    <View key="thumbs" style={styles().thumbs}>
      <ThumbButton
        direction="UP"
        size={70}
        style={styles().thumb}
        isSelected={signal === 'THUMBS_UP'}
        onPress={() => {
          saveSignal('THUMBS_UP');
          closeWithThanks();
        }}
      />
      <ThumbButton
        direction="DOWN"
        size={70}
        style={styles().thumb}
        isSelected={isUnhelpful}
        onPress={() => {
          saveSignal('THUMBS_DOWN');
          void bottomSheetManager.resizeBottomSheet(0.8);
        }}
      />
    </View>
  );
  const reasons = (Object.keys(FEEDBACK_SUGGESTIONS) as Suggestion[]).map((suggestion) => (
    <Reason
      key={suggestion}
      title={FEEDBACK_SUGGESTIONS[suggestion]}
      isSelected={selected.includes(suggestion)}
      onPress={() => toggle(suggestion)}
    />
  ));
  const footer = (
    <Footer
      key="footer"
      onSubmit={() => {
        dispatch(onDismissGeolocationFeedback(ingressType));
        closeWithThanks();
      }}
      onPressEditStorePreferences={() =>
        dispatch(onPressEditStorePreferences(EVENT.CLICK_EDIT_STORE_NOTIFICATION_PREFERENCES, () => void close?.()))
      }
    />
  );
  return (
    <GenericBottomSheetList
      {...sheet}
      titleElement={<Title isUnhelpful={isUnhelpful} />}
      lists={isUnhelpful ? [thumbs, ...reasons, footer] : [thumbs]}
    />
  );
}

function Title({ isUnhelpful }: { isUnhelpful: boolean }) {
  const { GEOFENCE_FEEDBACK_TITLE, SELECT_ALL_THAT_APPLY } = getLocalizedConstants();
  return (
    <Text style={bottomSheetStyles().bottomSheetHeaderText} role="heading">
      {GEOFENCE_FEEDBACK_TITLE}
      {isUnhelpful && <Text style={styles().hint}>{`\n(${SELECT_ALL_THAT_APPLY})`}</Text>}
    </Text>
  );
}

const Reason = ({ title, isSelected, onPress }: { title: string; isSelected: boolean; onPress: () => void }) => (
  <TouchableOpacity
    style={[bottomSheetStyles().bottomSheetRow, styles().reason]}
    accessibilityRole="checkbox"
    aria-checked={isSelected}
    onPress={onPress}
  >
    <View style={styles().check}>{isSelected && <ImageIcon image="CHECK_ICON_BLUE" />}</View>
    <Text style={styles().reasonText}>{title}</Text>
  </TouchableOpacity>
);

function Footer({ onSubmit, ...props }: { onSubmit: () => void; onPressEditStorePreferences: () => void }) {
  const { SUBMIT, OPTOUT_NOTIFICATION, DESELECT_ALL_STORES } = getLocalizedConstants();
  return (
    <View style={styles().footer}>
      <FeedbackSubmitButton text={SUBMIT.toUpperCase()} onPress={onSubmit} />
      <TouchableOpacity style={styles().optOut} accessibilityRole="button" onPress={props.onPressEditStorePreferences}>
        <Text style={styles().optOutText}>
          {`${OPTOUT_NOTIFICATION},\n`}
          <Text style={styles().optOutLink}>{DESELECT_ALL_STORES}</Text>
        </Text>
      </TouchableOpacity>
    </View>
  );
}

const styles = themed((theme) => ({
  hint: { color: theme.secondaryTextColor, fontFamily: theme.fontFamilyRegular, fontSize: 12, lineHeight: 18 },
  thumbs: {
    flexDirection: 'row',
    paddingVertical: 8,
    borderBottomWidth: 0.5,
    borderBottomColor: theme.secondaryBorderColor,
  },
  thumb: { flex: 1, alignItems: 'center' },
  reason: { minHeight: 48, paddingVertical: 8, paddingHorizontal: 21 },
  check: { width: 25 },
  reasonText: { flexShrink: 1, color: theme.feedbackTextColor, fontSize: 15, lineHeight: 20 },
  footer: { marginHorizontal: 21 },
  optOut: { minHeight: 44, justifyContent: 'center' },
  optOutText: { color: theme.secondaryTextColor, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  optOutLink: { color: theme.clickableTextColor, fontFamily: theme.fontFamilyBold },
}));
