import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { getLocalizedConstants } from '~/resources/constants';
import { currentTheme } from '~/resources/current';
import { LatencyMetricCollector } from '~/ui/kit/LatencyMetricCollector';
import { TESTID } from '~/ui/kit/testIds';
import { useReportOpenField } from '~/ui/kit/text/openFields';
import { TextField } from '~/ui/kit/text/TextField';
import { LegacyAddButton, RoundedAddButton } from './AddButton';
import { useItemFieldOpener } from './itemField';

type Props = {
  isAddItemButtonRedesignEnabled: boolean;
  onEditStart: () => void;
  onEditEnd: () => void;
  /** Called with the text as typed, untrimmed. */
  onSubmit: (text: string) => void;
};

/** A button that turns into a field. The field stays open after each item. On blur it closes and drops its text. */
export function InputRow({ isAddItemButtonRedesignEnabled, onEditStart, onEditEnd, onSubmit }: Props) {
  const [text, setText] = useState<string>();
  useReportOpenField(text !== undefined);
  const close = () => {
    setText(undefined);
    onEditEnd();
  };
  const open = () => {
    onEditStart();
    setText('');
  };
  useItemFieldOpener(() => text === undefined && open());
  const AddButton = isAddItemButtonRedesignEnabled ? RoundedAddButton : LegacyAddButton;
  return (
    <LatencyMetricCollector componentName="inputRow">
      {text === undefined ? (
        <AddButton onPress={open} />
      ) : (
        <TextField
          style={styles.field}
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
          // Read the text from the event: the state can lack the last letter.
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

const styles = StyleSheet.create({ field: { minHeight: 55, marginStart: 23, marginEnd: 16 } });
