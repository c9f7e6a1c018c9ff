import { StyleSheet, View } from 'react-native';
import { InstructionList } from '~/ui/kit/InstructionList';
import { PlatformProgressIndicator, ProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { CollapsibleSection } from '~/ui/kit/rows/CollapsibleSection';
import { GenericBottomSheetRow } from '~/ui/kit/rows/GenericBottomSheetRow';
import { GenericRowPreference, RowPreference } from '~/ui/kit/rows/preferenceRows';
import { ToggleViewButton } from '~/ui/kit/rows/ToggleViewButton';
import { Text } from '~/ui/kit/text/Text';
import { TextField } from '~/ui/kit/text/TextField';
import { Example } from './Example';

const doNothing = () => {};
const small = { android: 'Small', ios: 'small' } as const;
const instructions = [
  'Open the app',
  'Say "Norra, add milk to my shopping list"',
  'Find it here, wherever you shop next',
];

export const Rows = () => (
  <>
    <Example name="GenericBottomSheetRow: title only, with detail, with value, long">
      <GenericBottomSheetRow title="Change category" onPress={doNothing} />
      <GenericBottomSheetRow title="Sunday barbecue" titleFormatted="12 items" onPress={doNothing} />
      <GenericBottomSheetRow title="Quantity" value="(2)" onPress={doNothing} />
      <GenericBottomSheetRow
        title="Plain yoghurt, the large tub, or two small ones"
        titleFormatted="12 items"
        value="(2)"
        onPress={doNothing}
      />
    </Example>
    <Example name="ToggleViewButton: on and off">
      <ToggleViewButton isGroupByCategories onToggleView={doNothing} />
      <ToggleViewButton isGroupByCategories={false} onToggleView={doNothing} />
    </Example>
    <Example name="RowPreference">
      <RowPreference
        title="Invite others to add to your list"
        description="Send a temporary link that allows others to see your list and add items."
        onPress={doNothing}
      />
    </Example>
    <Example name="GenericRowPreference: with icons, busy, disabled, plain">
      <GenericRowPreference
        title="Copy Link"
        description="Anyone with a link can view your list without making edits."
        leftIcon="SHARE_INVITATION_ICON"
        rightIcon="ARROW"
        clickable
        accessibilityLabel="Copy Link"
        onPress={doNothing}
      />
      <GenericRowPreference
        title="Delete Link"
        description="Deleting would prevent anyone from viewing your list."
        clickable
        progressIndicator={<PlatformProgressIndicator size={small} />}
        accessibilityLabel="Delete Link"
        onPress={doNothing}
      />
      <GenericRowPreference
        title="Turn off list sharing"
        description="The link you shared will no longer work."
        leftIcon="TURN_OFF_SHARING_DISABLED_ICON"
        clickable={false}
        accessibilityLabel="Turn off list sharing"
        onPress={doNothing}
      />
      <GenericRowPreference
        title="Shared"
        description="Shared on 3 May"
        clickable
        accessibilityLabel="Shared on 3 May"
        onPress={doNothing}
      />
    </Example>
    <Example name="CollapsibleSection: open and closed">
      <Section isClosed={false} />
      <Section isClosed />
    </Example>
    <Example name="TextField">
      <View style={styles.inset}>
        <TextField placeholder="Add Item" accessibilityLabel="Add Item" />
      </View>
    </Example>
    <Example name="InstructionList">
      <View style={styles.inset}>
        <InstructionList lists={instructions} />
      </View>
    </Example>
    <Example name="ProgressIndicator: default and custom text">
      <ProgressIndicator />
      <ProgressIndicator message="Moving Item" />
    </Example>
  </>
);

const Section = ({ isClosed }: { isClosed: boolean }) => (
  <CollapsibleSection
    shouldCollapse={isClosed}
    titleView={<Text>Category: Dairy</Text>}
    contentView={<Text>Content of the section.</Text>}
    expandAccessibilityLabel="Tap to expand categories."
    collapseAccessibilityLabel="Tap to collapse categories."
  />
);

const styles = StyleSheet.create({ inset: { paddingHorizontal: 16 } });
