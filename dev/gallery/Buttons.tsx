import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { currentTheme } from '~/resources/current';
import { Button } from '~/ui/kit/buttons/Button';
import { BlockButton, FeedbackSubmitButton, FtuxButton, RoundedYellowButton } from '~/ui/kit/buttons/coreButtons';
import { PrimaryCUIButton, SecondaryCUIButton } from '~/ui/kit/buttons/kitButtons';
import { ClickableImageIcon } from '~/ui/kit/ImageIcon';
import { Text } from '~/ui/kit/text/Text';
import { Popover } from '~/ui/kit/tips/Popover';
import { renderTooltip } from '~/ui/kit/tips/renderTooltip';
import { Example } from './Example';

export function Buttons() {
  const [pressed, setPressed] = useState('nothing yet');
  const press = (name: string) => () => setPressed(name);
  const font = currentTheme().fontFamilyMedium;
  return (
    <>
      <Text style={styles.pressed}>Pressed: {pressed}</Text>
      <Example name="PrimaryCUIButton, SecondaryCUIButton: active and inactive">
        <View style={styles.row}>
          <PrimaryCUIButton
            isActive
            text="Shop your list"
            accessibilityText="Shop your list"
            onPress={press('primary')}
          />
          <SecondaryCUIButton isActive text="Not now" accessibilityText="Not now" onPress={press('secondary')} />
          <PrimaryCUIButton isActive={false} text="Shop your list" />
          <SecondaryCUIButton isActive={false} text="Not now" />
        </View>
      </Example>
      <Example name="Button: primary and plain">
        <View style={styles.column}>
          <Button
            type="Primary"
            text="Get started"
            font={font}
            accessibilityLabel="Get started"
            onPress={press('Button')}
          />
          <Button type="Plain" text="Skip" font={font} accessibilityLabel="Skip" onPress={press('plain Button')} />
        </View>
      </Example>
      <Example name="BlockButton">
        <BlockButton text="ENTER" onPress={press('BlockButton')} />
      </Example>
      <Example name="FeedbackSubmitButton">
        <FeedbackSubmitButton text="SUBMIT" onPress={press('FeedbackSubmitButton')} />
      </Example>
      <Example name="FtuxButton: default size and 20 points">
        <View style={styles.column}>
          <FtuxButton text="Start your list" onPress={press('FtuxButton')} />
          <FtuxButton text="Start your list" size={20} onPress={press('FtuxButton of 20 points')} />
        </View>
      </Example>
      <Example name="RoundedYellowButton">
        <RoundedYellowButton title="Add Item" isAccessible accessibilityLabel="Add Item" onPress={press('yellow')} />
      </Example>
      <Example name="Popover: with and without an action">
        <View style={styles.row}>
          <PopoverExample opener="Shopping help" actionText="Shop your list" />
          <PopoverExample opener="Error" />
        </View>
      </Example>
      <Example name="renderTooltip: at the edges and in the middle">
        <View style={styles.spread}>
          <TooltipExample name="first" />
          <TooltipExample name="second" />
          <TooltipExample name="third" />
        </View>
      </Example>
    </>
  );
}

function PopoverExample({ opener, actionText }: { opener: string; actionText?: string }) {
  const [isVisible, setIsVisible] = useState(false);
  const close = () => setIsVisible(false);
  return (
    <>
      <SecondaryCUIButton isActive text={opener} accessibilityText={opener} onPress={() => setIsVisible(true)} />
      <Popover
        isVisible={isVisible}
        title="Shop your list"
        message="Norra can help you shop grocery items at Greyvale Market and Brizo by delivery or pickup, or sort the list by item location in the store of your choice."
        dismissOrAckText="Not now"
        actionText={actionText}
        onAction={close}
        onDismiss={close}
        accessibilityInfo={{ closeButtonLabel: 'Close', dismissButtonLabel: 'Not now', actionButtonLabel: actionText }}
      />
    </>
  );
}

function TooltipExample({ name }: { name: string }) {
  const [isVisible, setIsVisible] = useState(false);
  return renderTooltip(
    <Text style={styles.tooltip}>In-store sorting option is only available in shopping tabs</Text>,
    <ClickableImageIcon
      image="SHOW_MORE_ICON"
      accessibilityLabel={`Tooltip icon, tap to show ${name} tooltip`}
      onPress={() => setIsVisible(true)}
    />,
    { isVisible, onClose: () => setIsVisible(false) },
  );
}

const styles = StyleSheet.create({
  pressed: { paddingHorizontal: 16, paddingBottom: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingHorizontal: 16 },
  column: { gap: 12, paddingHorizontal: 16 },
  spread: { flexDirection: 'row', justifyContent: 'space-between', padding: 16 },
  tooltip: { fontSize: 12, lineHeight: 16 },
});
