import { StyleSheet, View } from 'react-native';
import { InstructionList } from '~/uikit/InstructionList';
import { PlatformProgressIndicator, ProgressIndicator } from '~/uikit/ProgressIndicator';
import { CollapsibleSection } from '~/uikit/rows/CollapsibleSection';
import { GenericBottomSheetRow } from '~/uikit/rows/GenericBottomSheetRow';
import { GenericRowPreference, RowPreference } from '~/uikit/rows/preferenceRows';
import { ToggleViewButton } from '~/uikit/rows/ToggleViewButton';
import { Text } from '~/uikit/Text';
import { TextField } from '~/uikit/TextField';
import { Specimen } from './Specimen';

const nothing = () => {};
const small = { android: 'Small', ios: 'small' } as const;
const instructions = [
  'Open the app',
  'Say "Norra, add milk to my shopping list"',
  'Find it here, wherever you shop next',
];

export const Rows = () => (
  <>
    <Specimen name="GenericBottomSheetRow: title; with a detail; with a value; long">
      <GenericBottomSheetRow title="Change category" onPress={nothing} />
      <GenericBottomSheetRow title="Sunday barbecue" titleFormatted="12 items" onPress={nothing} />
      <GenericBottomSheetRow title="Quantity" value="(2)" onPress={nothing} />
      <GenericBottomSheetRow
        title="Plain yoghurt, the large tub, or two small ones"
        titleFormatted="12 items"
        value="(2)"
        onPress={nothing}
      />
    </Specimen>
    <Specimen name="ToggleViewButton: on and off">
      <ToggleViewButton isGroupByCategories onToggleView={nothing} />
      <ToggleViewButton isGroupByCategories={false} onToggleView={nothing} />
    </Specimen>
    <Specimen name="RowPreference">
      <RowPreference
        title="Invite others to add to your list"
        description="Send a temporary link that allows others to see your list and add items."
        onPress={nothing}
      />
    </Specimen>
    <Specimen name="GenericRowPreference: with icons, busy, not clickable, plain">
      <GenericRowPreference
        title="Copy Link"
        description="Anyone with a link can view your list without making edits."
        leftIcon="SHARE_INVITATION_ICON"
        rightIcon="ARROW"
        clickable
        accessibilityLabel="Copy Link"
        onPress={nothing}
      />
      <GenericRowPreference
        title="Delete Link"
        description="Deleting would prevent anyone from viewing your list."
        clickable
        progressIndicator={<PlatformProgressIndicator size={small} />}
        accessibilityLabel="Delete Link"
        onPress={nothing}
      />
      <GenericRowPreference
        title="Turn off list sharing"
        description="The link you shared will no longer work."
        leftIcon="TURN_OFF_SHARING_DISABLED_ICON"
        clickable={false}
        accessibilityLabel="Turn off list sharing"
        onPress={nothing}
      />
      <GenericRowPreference
        title="Shared"
        description="Shared on 3 May"
        clickable
        accessibilityLabel="Shared on 3 May"
        onPress={nothing}
      />
    </Specimen>
    <Specimen name="CollapsibleSection: open and closed">
      <Section isClosed={false} />
      <Section isClosed />
    </Specimen>
    <Specimen name="TextField">
      <View style={styles.inset}>
        <TextField placeholder="Add Item" accessibilityLabel="Add Item" />
      </View>
    </Specimen>
    <Specimen name="InstructionList">
      <View style={styles.inset}>
        <InstructionList lists={instructions} />
      </View>
    </Specimen>
    <Specimen name="ProgressIndicator: usual text and its own">
      <ProgressIndicator />
      <ProgressIndicator message="Moving Item" />
    </Specimen>
  </>
);

const Section = ({ isClosed }: { isClosed: boolean }) => (
  <CollapsibleSection
    shouldCollapse={isClosed}
    titleView={<Text>Category: Dairy</Text>}
    contentView={<Text>What the section holds.</Text>}
    expandAccessibilityLabel="Tap to expand categories."
    collapseAccessibilityLabel="Tap to collapse categories."
  />
);

const styles = StyleSheet.create({ inset: { paddingHorizontal: 16 } });
