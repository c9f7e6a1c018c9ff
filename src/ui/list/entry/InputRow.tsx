import { useState } from 'react';
import { Image, TouchableHighlight, View } from 'react-native';
import { recordSdkEvent } from '~/actions/metrics/sdkEvents';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme, getImageManager } from '~/resources/current';
import { themed } from '~/resources/themed';
import { PUBLISH_SINK_CONFIG } from '~/sdk/metrics/metricsConstants';
import { buttonLabel } from '~/uikit/accessibilityLabels';
import { useAppDispatch } from '~/uikit/appStore';
import { RoundedYellowButton } from '~/uikit/buttons/coreButtons';
import { LatencyMetricCollector } from '~/uikit/LatencyMetricCollector';
import { Text } from '~/uikit/Text';
import { TextField } from '~/uikit/TextField';
import { TESTID } from '~/uikit/testIds';

type Props = {
  isAddItemButtonRedesignEnabled: boolean;
  onEditStart: () => void;
  /** Gets what was typed as it stands. */
  onSubmit: (text: string) => void;
};

/** A button that turns into a field. The field stays open for the next item, and what is typed into it is its own affair. */
export function InputRow({ isAddItemButtonRedesignEnabled, onEditStart, onSubmit }: Props) {
  const dispatch = useAppDispatch();
  const [text, setText] = useState<string>();
  const close = () => setText(undefined);
  const open = () => {
    onEditStart();
    setText('');
  };
  const AddButton = isAddItemButtonRedesignEnabled ? RoundedAddButton : LegacyAddButton;
  return (
    <LatencyMetricCollector
      componentName="inputRow"
      recordLatency={(eventName, delay) =>
        dispatch(recordSdkEvent(eventName, PUBLISH_SINK_CONFIG.QUARN_ONLY, (event) => event.setDelay(delay)))
      }
    >
      {text === undefined ? (
        <AddButton onPress={open} />
      ) : (
        <TextField
          style={styles().field}
          testID={TESTID.EDIT_ADD_ITEM}
          accessibilityLabel={getLocalizedConstants().ADD_ITEM_BUTTON}
          placeholder={getLocalizedConstants().ADD_ITEM_BUTTON}
          placeholderTextColor={currentTheme().textInputPlaceholderColor}
          value={text}
          maxLength={50}
          autoFocus
          autoCorrect
          blurOnSubmit={false}
          onChangeText={setText}
          // The event knows what stands in the field, also when the last letter has not been drawn yet.
          onSubmitEditing={({ nativeEvent: { text: typed } }) => {
            if (typed === '') return close();
            setText('');
            onSubmit(typed);
          }}
          onBlur={close}
        />
      )}
    </LatencyMetricCollector>
  );
}

type AddButtonProps = { onPress: () => void };

export function RoundedAddButton({ onPress }: AddButtonProps) {
  const title = getLocalizedConstants().ADD_ITEM_BUTTON;
  return <RoundedYellowButton title={title} isAccessible accessibilityLabel={buttonLabel(title)} onPress={onPress} />;
}

function LegacyAddButton({ onPress }: AddButtonProps) {
  const { getImageUri, getImageStyle } = getImageManager();
  const title = getLocalizedConstants().ADD_ITEM_BUTTON;
  return (
    <TouchableHighlight
      underlayColor={currentTheme().bottomSheetUnderlayColor}
      accessibilityRole="button"
      accessibilityLabel={buttonLabel(title)}
      testID={TESTID.ADD_ITEM}
      onPress={onPress}
    >
      <View style={styles().button}>
        <View style={styles().icon}>
          <Image source={{ uri: getImageUri('ADD_ITEM_ICON') }} style={getImageStyle('ADD_ITEM_ICON')} />
        </View>
        <Text style={styles().caption}>{title}</Text>
      </View>
    </TouchableHighlight>
  );
}

const styles = themed((theme) => ({
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 55, minWidth: 144 },
  // As wide as a row's checkbox, so that the caption stands above the items' names.
  icon: { width: 52, paddingStart: 18 },
  caption: { flexShrink: 1, color: theme.primaryTextColor, fontSize: 15, lineHeight: 20 },
  field: { minHeight: 55, marginStart: 23, marginEnd: 16 },
}));
